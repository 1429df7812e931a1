import {
  type AvailabilityOperation,
  type AvailabilitySlot,
  type AvailabilitySnapshot,
  saveAvailabilityBatch,
} from '../coachAvailabilityApi';
import { sendOnNewest } from '../sendOnNewest';
import { isBookedSlot, kindOf, statusOf } from './slotRules';

interface LoadedCalendar {
  snapshot: () => AvailabilitySnapshot | undefined;
  /**
   * Loads the newest snapshot, or returns undefined if that failed. It must cover the changed times,
   * because a missing slot counts as deleted.
   */
  load: () => Promise<AvailabilitySnapshot | undefined>;
}

const matchesSlot = (slot: AvailabilitySlot, operation: AvailabilityOperation): boolean =>
  operation.type === 'delete'
    ? slot.id === operation.id
    : kindOf(slot) === operation.type &&
      Date.parse(slot.start_at) === Date.parse(operation.startAt) &&
      Date.parse(slot.end_at) === Date.parse(operation.endAt);

const overlaps = (a: AvailabilitySlot, b: AvailabilitySlot): boolean =>
  Date.parse(a.start_at) < Date.parse(b.end_at) && Date.parse(b.start_at) < Date.parse(a.end_at);

/** Compares a change with the newest slots, and with those that the coach saw. */
function changeStatusOf(
  operations: readonly AvailabilityOperation[],
  slots: AvailabilitySlot[],
  seen: readonly AvailabilitySlot[],
) {
  const exists = (operation: AvailabilityOperation) =>
    slots.some((slot) => matchesSlot(slot, operation));
  // A slot that was changed elsewhere has another id, and is still open.
  const isOpenElsewhere = (operation: AvailabilityOperation) => {
    const removed = seen.find((slot) => operation.type === 'delete' && slot.id === operation.id);
    return slots.some(
      (slot) =>
        removed?.slot_type === 'available' &&
        statusOf(slot) === 'available' &&
        overlaps(slot, removed) &&
        !operations.some((own) => matchesSlot(slot, own)),
    );
  };
  const isDone = (operation: AvailabilityOperation) =>
    operation.type === 'delete'
      ? !exists(operation) && !isOpenElsewhere(operation)
      : exists(operation);
  if (operations.every(isDone)) return 'saved';
  // A slot that was booked or removed in the meantime must not be changed.
  const free = slots.filter((slot) => !isBookedSlot(slot));
  const isFree = (operation: AvailabilityOperation) =>
    operation.type !== 'delete' || free.some((slot) => matchesSlot(slot, operation));
  return operations.every(isFree) ? 'open' : 'conflict';
}

/**
 * Changes the calendar, even if it was changed elsewhere since it was loaded. With `refit`, the
 * operations are made anew for the newest slots.
 */
export function sendTimes(
  operations: readonly AvailabilityOperation[],
  { snapshot, load }: LoadedCalendar,
  refit?: (newest: AvailabilitySlot[]) => readonly AvailabilityOperation[],
) {
  let fitted = operations;
  let newest = snapshot();
  const seen = newest?.slots ?? [];
  return sendOnNewest(
    () => saveAvailabilityBatch(fitted, newest?.version ?? 1),
    async () => {
      newest = await load();
      if (!newest) return 'unknown';
      const status = changeStatusOf(operations, newest.slots, seen);
      if (!refit || status === 'saved') return status;
      fitted = refit(newest.slots);
      return fitted.length > 0 ? 'open' : 'conflict';
    },
  );
}
