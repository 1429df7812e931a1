/*
 * Keeps track of which slot has its details open and sends the coach's edits or deletion of it.
 * Both actions skip booked slots, build a list of operations and pass it to one shared sender,
 * which reports the outcome as a toast. The open slot is looked up by id in the schedule's current
 * slots on each render, so it becomes undefined as soon as that id is gone.
 */
import { useCallback, useState } from 'react';

import type { MessageKey } from '@/i18n/catalogs/messageCatalog';
import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { useOneAtATime } from '@/runtime/useOneAtATime';
import { useDialog } from '@/ui/overlays/DialogProvider';
import { useToast } from '@/ui/overlays/ToastProvider';

import { VERSION_CONFLICT } from '../../callCoachApi';
import type { AvailabilityOperation, AvailabilitySlot } from '../../coachAvailabilityApi';
import { sendTimes } from '../sendTimes';
import { changedTime, isBookedSlot, isTooShort, isTooSoon } from '../slotRules';
import type { WallTimeRange } from '../timeGrid';
import type { Schedule } from './useSchedule';

/** Provides the slot whose details are open, and the functions for changing it. */
export function useSlotSheet({ slots, zone, calendar, policy }: Schedule) {
  const { t } = useI18n();
  const toast = useToast();
  const { ask } = useDialog();
  const write = useOneAtATime();
  // Stores the id rather than the slot, so that the sheet updates if the slot is booked or removed.
  const [slotId, setSlotId] = useState<string>();
  const close = () => setSlotId(undefined);

  // Closes the sheet only after a success, so a failed change leaves it open. `overlaps` is the
  // message for a slot conflict, which differs between updating and deleting, while a version
  // conflict has the same message for both.
  function send(operations: AvailabilityOperation[], done: MessageKey, overlaps: MessageKey) {
    return write.run(async () => {
      const result = await sendTimes(operations, calendar);
      if (result.ok) {
        // The coach may have opened another slot in the meantime, which must stay open.
        setSlotId((shown) => (shown === slotId ? undefined : shown));
        toast.show(t(done), 'success');
      } else if (result.error === VERSION_CONFLICT) {
        toast.show(t('coachSchedule.versionChanged'), 'error');
      } else {
        const isOverlap = result.error === 'SLOT_CONFLICT';
        toast.show(t(isOverlap ? overlaps : 'coachSchedule.operationFailed'), 'error');
      }
    });
  }

  // Checks the length before the notice, so a time that fails both shows only the first message.
  // The kind of the slot decides the limits: a blocked time needs 30 minutes and no notice, an
  // open one must meet the policy.
  async function updateSlot(slot: AvailabilitySlot, range: WallTimeRange): Promise<void> {
    if (isBookedSlot(slot)) return;
    const time = changedTime(slot, range, zone);
    if (isTooShort(time, policy)) {
      toast.show(fill(t('coachSchedule.invalidTime'), { hours: policy.minBookingHours }), 'error');
    } else if (isTooSoon(time, policy, Date.now())) {
      toast.show(fill(t('coachSchedule.tooSoon'), { hours: policy.minAdvanceHours }), 'error');
    } else {
      // Times cannot be edited in place, so the old slot is deleted and its replacement created in
      // one batch. After a refusal, `sendTimes` counts the change as saved only if both operations
      // are done.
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
    // A dismissed dialog gives no answer, and then nothing is sent.
    if (!answer) return;
    const operations: AvailabilityOperation[] = [{ type: 'delete', id: slot.id }];
    await send(operations, 'coachSchedule.deleteSuccess', 'coachSchedule.operationFailed');
  }

  return {
    slot: slots.find(({ id }) => id === slotId),
    open: useCallback(({ id }: AvailabilitySlot) => setSlotId(id), []),
    close,
    policy,
    saving: write.busy,
    updateSlot,
    deleteSlot,
  };
}

export type SlotSheet = ReturnType<typeof useSlotSheet>;
