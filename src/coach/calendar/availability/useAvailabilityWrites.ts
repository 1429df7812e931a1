import { useMemo } from 'react';

import { dateKeyLabel } from '@/domain/dateKeys';
import { dotted } from '@/domain/plainText';
import { dateKeyInTimezone } from '@/domain/zonedTime';
import type { MessageKey } from '@/i18n/catalogs/messageCatalog';
import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';
import { useDialog } from '@/ui/overlays/DialogProvider';
import { useToast } from '@/ui/overlays/ToastProvider';

import { VERSION_CONFLICT } from '../../callCoachApi';
import type { AvailabilityOperation, AvailabilitySlot } from '../../coachAvailabilityApi';
import { sendTimes } from '../sendTimes';
import { changedTime, isBookedSlot, isTooShort, timeRangeLabel } from '../slotRules';
import { statusLabel } from '../statusLabel';
import type { WallTimeRange } from '../timeGrid';
import type { AvailabilityEditor } from './AvailabilityEditor';
import {
  defaultDateOf,
  draftProblem,
  timesOf,
  timesProblem,
  windowEndOf,
  withoutDate,
} from './draft';
import { fitTimes } from './fitTimes';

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
  const { ask } = useDialog();

  return useMemo(() => {
    const { state, record } = editor;

    function showError(key: MessageKey, hours = state.read().policy.minBookingHours): undefined {
      show(fill(t(key), { hours }), 'error');
      return undefined;
    }

    function listOf(slots: AvailabilitySlot[]): string {
      const { zone } = state.read();
      const lines = slots.map((slot) => {
        const day = dateKeyLabel(dateKeyInTimezone(slot.start_at, zone), locale, {
          month: 'short',
          day: 'numeric',
          weekday: 'short',
        });
        return dotted(day, timeRangeLabel(slot, zone), statusLabel(t, slot));
      });
      return lines.join('\n');
    }

    function showKept(slots: AvailabilitySlot[]): void {
      const hint = slots.some(isBookedSlot) ? `\n\n${t('coachLaunch.keptLessonsHint')}` : '';
      void ask({ title: t('coachLaunch.keptTimesTitle'), message: listOf(slots) + hint });
    }

    async function confirmOpening(slots: AvailabilitySlot[]): Promise<boolean> {
      const answer = await ask({
        title: t('coachLaunch.openBlockedTitle'),
        message: listOf(slots),
        cancelLabel: t('common.cancel'),
        actions: [{ label: t('coachLaunch.publishAvailability'), value: 'open' }],
      });
      return answer !== undefined;
    }

    async function send(
      operations: AvailabilityOperation[],
      texts: WriteTexts,
      refit?: (slots: AvailabilitySlot[]) => AvailabilityOperation[],
    ) {
      const calendar = {
        snapshot: () => state.read().snapshot,
        load: async () => {
          await editor.load(locale);
          return record.read().error ? undefined : state.read().snapshot;
        },
      };
      const result = await sendTimes(operations, calendar, refit);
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
      if (times.every(({ endAt }) => Date.parse(endAt) <= Date.now())) {
        return showError('coachLaunch.availabilityOver');
      }
      const isOpening = draft.mode === 'create';
      let opensBlocked = false;
      const refit = (slots = state.read().snapshot?.slots ?? []) =>
        fitTimes(times, slots, { policy, opensBlocked });
      let fitted = refit();
      const texts: WriteTexts = {
        done: isOpening ? 'coachLaunch.availabilitySaved' : 'coachLaunch.availabilityUpdated',
        failed: `coachLaunch.availability${isOpening ? 'Save' : 'Update'}Failed`,
        refused: { ...OVERLAP, INVALID_TIME_RANGE: 'coachLaunch.availabilityTimeInvalid' },
      };
      const publish = () =>
        send(fitted.operations, texts, (slots) => {
          fitted = refit(slots);
          return fitted.operations;
        });
      /** Blocked times may be days off, so they are opened only on request. */
      async function mayOpenKept(): Promise<boolean> {
        const { kept } = fitted;
        opensBlocked = true;
        fitted = refit();
        if (fitted.operations.length > 0) return confirmOpening(kept);
        // They are too short for a lesson.
        showKept(kept);
        return false;
      }

      if (fitted.operations.length === 0) {
        if (fitted.kept.length === 0) return showError(OVERLAP.SLOT_CONFLICT);
        if (!isOpening) return showKept(fitted.kept);
        if (!(await mayOpenKept())) return undefined;
      }
      const saved = await publish();
      if (!saved) return undefined;
      trackMobileEvent('coach_availability_save', saved);
      const newest = state.read().draft;
      if (newest === draft) {
        const anchor = draft.mode === 'block' ? defaultDateOf(today, policy) : draft.anchor;
        const emptied = { ...draft, anchor, dates: [], overrides: {}, mode: 'create' } as const;
        state.change({ draft: emptied, tab: 'manage' });
      } else {
        // The coach is already preparing other times, which must not be lost.
        state.change({ draft: draft.dates.reduce(withoutDate, newest) });
      }
      if (fitted.kept.length === 0) return undefined;
      if (!isOpening) return showKept(fitted.kept);
      if (await mayOpenKept()) await publish();
      return undefined;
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
  }, [ask, editor, locale, show, t]);
}

export type AvailabilityWrites = ReturnType<typeof useAvailabilityWrites>;
