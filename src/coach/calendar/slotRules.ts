import { HOUR_MS, MINUTE_MS } from '@/domain/durations';
import { dateKeyInTimezone, timeLabelInTimezone, zonedLocalToIso } from '@/domain/zonedTime';

import type { AvailabilityOperation, AvailabilitySlot } from '../coachAvailability';
import type { BookingPolicy } from '../launchLimits';
import { rangeLabel, type WallTimeRange } from './timeGrid';

export const DEFAULT_CALENDAR_ZONE = 'Asia/Tokyo';

const LEAST_BLOCKED_MINUTES = 30;

export type SlotStatus = 'booked' | 'available' | 'blocked';

/** An operation that adds open or blocked time. */
export type NewTime = Exclude<AvailabilityOperation, { type: 'delete' }>;
export type TimeKind = NewTime['type'];

export const isBookedSlot = (slot: AvailabilitySlot): boolean =>
  Boolean(slot.linked_order_id || slot.orderSummary);

export const isAvailableSlot = (slot: AvailabilitySlot): boolean =>
  !isBookedSlot(slot) && slot.slot_type === 'available';

export function statusOf(slot: AvailabilitySlot): SlotStatus {
  if (isBookedSlot(slot)) return 'booked';
  return isAvailableSlot(slot) ? 'available' : 'blocked';
}

export const countSlots = (slots: readonly AvailabilitySlot[]) => ({
  booked: slots.filter(isBookedSlot).length,
  available: slots.filter(isAvailableSlot).length,
});

export const wallTimesOf = (slot: AvailabilitySlot, zone: string): WallTimeRange => ({
  start: timeLabelInTimezone(slot.start_at, zone),
  end: timeLabelInTimezone(slot.end_at, zone),
});

export const timeRangeLabel = (slot: AvailabilitySlot, zone: string): string =>
  rangeLabel(wallTimesOf(slot, zone));

/** Each slot under the date of its start; dates and slots keep the server's order. */
export function groupAvailabilitySlotsByDate(slots: readonly AvailabilitySlot[], zone: string) {
  const days = new Map<string, AvailabilitySlot[]>();
  for (const slot of slots) {
    const date = dateKeyInTimezone(slot.start_at, zone);
    days.set(date, [...(days.get(date) ?? []), slot]);
  }
  return [...days].map(([date, ofDate]) => ({ date, slots: ofDate }));
}

export type SlotsByDate = ReadonlyMap<string, readonly AvailabilitySlot[]>;

/** The same, with each day's slots from the earliest on. */
export function groupSlotsByDate(slots: readonly AvailabilitySlot[], zone: string): SlotsByDate {
  return new Map(
    groupAvailabilitySlotsByDate(slots, zone).map((day) => [
      day.date,
      day.slots.sort((a, b) => Date.parse(a.start_at) - Date.parse(b.start_at)),
    ]),
  );
}

const NO_SLOTS: readonly AvailabilitySlot[] = [];

/** Empty days share one list, so that their rows are not drawn again. */
export const slotsOn = (byDate: SlotsByDate, date: string) => byDate.get(date) ?? NO_SLOTS;

export const kindOf = (slot: AvailabilitySlot): TimeKind =>
  slot.slot_type === 'available' ? 'create' : 'block';

export const leastMinutesOf = (kind: TimeKind, policy: BookingPolicy): number =>
  kind === 'create' ? policy.minBookingHours * 60 : LEAST_BLOCKED_MINUTES;

export function newTime(type: TimeKind, date: string, range: WallTimeRange, zone: string): NewTime {
  const startAt = zonedLocalToIso(date, range.start, zone);
  return { type, startAt, endAt: zonedLocalToIso(date, range.end, zone) };
}

/** What takes a slot's place when its times change: the same kind, on the same date. */
export const changedTime = (slot: AvailabilitySlot, range: WallTimeRange, zone: string): NewTime =>
  newTime(kindOf(slot), dateKeyInTimezone(slot.start_at, zone), range, zone);

/** Between the instants: around a change of the clocks that is not what the wall times say. */
export const minutesOf = ({ startAt, endAt }: NewTime): number =>
  (Date.parse(endAt) - Date.parse(startAt)) / MINUTE_MS;

export const isTooShort = (time: NewTime, policy: BookingPolicy): boolean =>
  minutesOf(time) < leastMinutesOf(time.type, policy);

/** Blocked time needs no notice. */
export const isTooSoon = (time: NewTime, policy: BookingPolicy, now: number): boolean =>
  time.type === 'create' && Date.parse(time.startAt) < now + policy.minAdvanceHours * HOUR_MS;

/** Today is the calendar's, not the device's. */
export const todayIn = (zone: string): string => dateKeyInTimezone(Date.now(), zone);
