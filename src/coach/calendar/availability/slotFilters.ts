import type { AvailabilitySlot } from '../../coachAvailabilityApi';

export const SLOT_FILTERS = ['all', 'available', 'booked', 'blocked'] as const;
export type SlotFilter = (typeof SLOT_FILTERS)[number];

/** Unlike in the schedule, a slot only counts as booked here if it is linked to an order. */
export function passesFilter(slot: AvailabilitySlot, filter: SlotFilter): boolean {
  switch (filter) {
    case 'all':
      return true;
    case 'available':
      return slot.slot_type === 'available' && !slot.linked_order_id && !slot.isClosed;
    case 'booked':
      return Boolean(slot.linked_order_id);
    case 'blocked':
      return slot.slot_type === 'blocked' && !slot.linked_order_id;
  }
}
