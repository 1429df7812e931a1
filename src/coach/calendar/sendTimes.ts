import {
  type AvailabilityOperation,
  type AvailabilitySlot,
  type AvailabilitySnapshot,
  saveAvailabilityBatch,
} from '../coachAvailability';
import { sendOnNewest } from '../sendOnNewest';
import { isBookedSlot, kindOf } from './slotRules';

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

/** Compares a change with the newest slots. */
function changeStatusOf(operations: readonly AvailabilityOperation[], slots: AvailabilitySlot[]) {
  const exists = (operation: AvailabilityOperation) =>
    slots.some((slot) => matchesSlot(slot, operation));
  if (operations.every((operation) => exists(operation) === (operation.type !== 'delete'))) {
    return 'saved';
  }
  // A slot that was booked or removed in the meantime must not be changed.
  const free = slots.filter((slot) => !isBookedSlot(slot));
  const isFree = (operation: AvailabilityOperation) =>
    operation.type !== 'delete' || free.some((slot) => matchesSlot(slot, operation));
  return operations.every(isFree) ? 'open' : 'conflict';
}

/** Changes the calendar, even if it was changed elsewhere since it was loaded. */
export function sendTimes(
  operations: readonly AvailabilityOperation[],
  { snapshot, load }: LoadedCalendar,
) {
  let newest = snapshot();
  return sendOnNewest(
    () => saveAvailabilityBatch(operations, newest?.version ?? 1),
    async () => {
      newest = await load();
      return newest ? changeStatusOf(operations, newest.slots) : 'unknown';
    },
  );
}
