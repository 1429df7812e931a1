import { useMemo } from 'react';

import type { MessageKey } from '@/i18n/catalogs/messageCatalog';
import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';
import { useToast } from '@/ui/overlays/ToastProvider';

import { VERSION_CONFLICT } from '../../callCoachApi';
import type { AvailabilityOperation, AvailabilitySlot } from '../../coachAvailability';
import { sendTimes } from '../sendTimes';
import { changedTime, isTooShort } from '../slotRules';
import type { WallTimeRange } from '../timeGrid';
import type { AvailabilityEditor } from './AvailabilityEditor';
import { draftProblem, timesOf, timesProblem, windowEndOf, withoutDate } from './draft';

/** The messages for success, for failure, and for specific error codes. */
interface WriteTexts {
  done: MessageKey;
  failed: MessageKey;
  refused?: Readonly<Record<string, MessageKey>>;
}

const OVERLAP = { SLOT_CONFLICT: 'coachLaunch.availabilityConflict' } as const;

/**
 * Publishes, changes and removes times. Each action validates, sends one batch, and shows the
 * result.
 */
export function useAvailabilityWrites(editor: AvailabilityEditor) {
  const { t, locale } = useI18n();
  const { show } = useToast();

  return useMemo(() => {
    const { state, record } = editor;

    function showError(key: MessageKey, hours = state.read().policy.minBookingHours): undefined {
      show(fill(t(key), { hours }), 'error');
      return undefined;
    }

    async function send(operations: AvailabilityOperation[], texts: WriteTexts) {
      const result = await sendTimes(operations, {
        snapshot: () => state.read().snapshot,
        load: async () => {
          await editor.load(locale);
          return record.read().error ? undefined : state.read().snapshot;
        },
      });
      if (result.ok) {
        show(t(texts.done), 'success');
        await editor.load(locale);
        return { changed: operations.length };
      }
      if (result.error === VERSION_CONFLICT)
        return showError('coachLaunch.availabilityVersionChanged');
      return showError(texts.refused?.[result.error] ?? texts.failed);
    }

    async function save(): Promise<void> {
      const { draft, zone, policy, today } = state.read();
      const problem = draftProblem(draft, windowEndOf(today));
      if (problem) return showError(`coachLaunch.${problem}`);
      const times = timesOf(draft, zone);
      const fault = timesProblem(times, policy, Date.now());
      if (fault) return showError(`coachLaunch.${fault.text}`, fault.hours);

      const saved = await send(times, {
        done: `coachLaunch.availability${draft.mode === 'create' ? 'Saved' : 'Updated'}`,
        failed: 'coachLaunch.availabilitySaveFailed',
        refused: { ...OVERLAP, INVALID_TIME_RANGE: 'coachLaunch.availabilityTimeInvalid' },
      });
      if (!saved) return undefined;
      trackMobileEvent('coach_availability_save', saved);
      const newest = state.read().draft;
      if (newest !== draft) {
        // The coach is already preparing other times, which must not be lost.
        return state.change({ draft: draft.dates.reduce(withoutDate, newest) });
      }
      const emptied = { ...draft, dates: [], overrides: {}, mode: 'create' } as const;
      return state.change({ draft: emptied, tab: 'manage' });
    }

    /** Unlike new times, changed times need no minimum notice. */
    async function saveExistingSlotEdit(slot: AvailabilitySlot, range: WallTimeRange) {
      const { zone, policy } = state.read();
      const time = changedTime(slot, range, zone);
      if (isTooShort(time, policy)) return showError('coachLaunch.availabilityTimeInvalid');
      const saved = await send([{ type: 'delete', id: slot.id }, time], {
        done: 'coachLaunch.availabilityUpdated',
        failed: 'coachLaunch.availabilityUpdateFailed',
        refused: OVERLAP,
      });
      // The coach may be editing another slot by now, whose editor must stay open.
      if (saved && state.read().edit?.slotId === slot.id) state.change({ edit: undefined });
      return undefined;
    }

    function remove(id: string) {
      return send([{ type: 'delete', id }], {
        done: 'coachLaunch.availabilityRemoved',
        failed: 'coachLaunch.availabilityRemoveFailed',
      });
    }

    return { save, saveExistingSlotEdit, remove };
  }, [editor, locale, show, t]);
}

export type AvailabilityWrites = ReturnType<typeof useAvailabilityWrites>;
