import { useCallback, useEffect, useState } from 'react';

import type { MessageKey } from '@/i18n/catalogs/messageCatalog';
import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { useOneAtATime } from '@/runtime/useOneAtATime';
import { useDialog } from '@/ui/overlays/DialogProvider';
import { useToast } from '@/ui/overlays/ToastProvider';

import { VERSION_CONFLICT } from '../../coachApi';
import {
  type AvailabilityOperation,
  type AvailabilitySlot,
  saveAvailabilityBatch,
} from '../../coachAvailability';
import { fetchLaunchBootstrap } from '../../launchBootstrap';
import { DEFAULT_BOOKING_POLICY } from '../../launchLimits';
import { changedTime, isBookedSlot, isTooShort, isTooSoon } from '../slotRules';
import type { WallTimeRange } from '../timeGrid';
import type { Schedule } from './useSchedule';

function useBookingPolicy() {
  const [policy, setPolicy] = useState(DEFAULT_BOOKING_POLICY);
  useEffect(() => {
    void fetchLaunchBootstrap().then(
      (result) => result.ok && setPolicy(result.data.limits.bookingPolicy),
    );
  }, []);
  return policy;
}

/** The slot whose sheet is open, and what can be done to it. */
export function useSlotSheet({ snapshot, zone, refresh, forgetWindows }: Schedule) {
  const { t } = useI18n();
  const toast = useToast();
  const { ask } = useDialog();
  const policy = useBookingPolicy();
  const write = useOneAtATime();
  // By its id, so that the sheet follows a slot that was booked or removed meanwhile.
  const [slotId, setSlotId] = useState<string>();
  const close = () => setSlotId(undefined);

  function send(operations: AvailabilityOperation[], done: MessageKey, overlaps: MessageKey) {
    return write.run(async () => {
      const result = await saveAvailabilityBatch(operations, snapshot?.version ?? 1);
      if (result.ok) {
        forgetWindows();
        // The coach may have gone on to another slot meanwhile.
        setSlotId((shown) => (shown === slotId ? undefined : shown));
        toast.show(t(done), 'success');
        void refresh();
      } else if (result.error === VERSION_CONFLICT) {
        toast.show(t('coachSchedule.versionChanged'), 'error');
        void refresh();
      } else {
        const isOverlap = result.error === 'SLOT_CONFLICT';
        toast.show(t(isOverlap ? overlaps : 'coachSchedule.operationFailed'), 'error');
      }
    });
  }

  async function updateSlot(slot: AvailabilitySlot, range: WallTimeRange): Promise<void> {
    if (isBookedSlot(slot)) return;
    const time = changedTime(slot, range, zone);
    if (isTooShort(time, policy)) {
      toast.show(fill(t('coachSchedule.invalidTime'), { hours: policy.minBookingHours }), 'error');
    } else if (isTooSoon(time, policy, Date.now())) {
      toast.show(fill(t('coachSchedule.tooSoon'), { hours: policy.minAdvanceHours }), 'error');
    } else {
      const operations: AvailabilityOperation[] = [{ type: 'delete', id: slot.id }, time];
      await send(operations, 'coachSchedule.updateSuccess', 'coachSchedule.slotConflict');
    }
  }

  async function deleteSlot(slot: AvailabilitySlot): Promise<void> {
    if (isBookedSlot(slot)) return;
    const answer = await ask({
      title: t('coachSchedule.deleteTitle'),
      message: t('coachSchedule.deleteBody'),
      cancelLabel: t('common.cancel'),
      actions: [{ label: t('coachSchedule.deleteAction'), value: 'delete', style: 'destructive' }],
    });
    if (!answer) return;
    const operations: AvailabilityOperation[] = [{ type: 'delete', id: slot.id }];
    await send(operations, 'coachSchedule.deleteSuccess', 'coachSchedule.operationFailed');
  }

  return {
    slot: snapshot?.slots.find(({ id }) => id === slotId),
    open: useCallback(({ id }: AvailabilitySlot) => setSlotId(id), []),
    close,
    policy,
    saving: write.busy,
    updateSlot,
    deleteSlot,
  };
}

export type SlotSheet = ReturnType<typeof useSlotSheet>;
