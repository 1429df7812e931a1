import { HOUR_MS, MINUTE_MS } from '@/domain/durations';
import {
  dateKeyInTimezone,
  isTimeZone,
  timeLabelInTimezone,
  zonedLocalToIso,
} from '@/domain/zonedTime';

import type { AvailabilityOperation, AvailabilitySlot } from '../coachAvailabilityApi';
import type { BookingPolicy } from '../launchLimits';
import { rangeLabel, type WallTimeRange } from './timeGrid';

export const DEFAULT_CALENDAR_ZONE = 'Asia/Tokyo';
export const zoneOrDefault = (zone: unknown): string =>
  isTimeZone(zone) ? zone : DEFAULT_CALENDAR_ZONE;

const MIN_BLOCKED_MINUTES = 30;

export type SlotStatus = 'booked' | 'awaiting' | 'available' | 'closed' | 'blocked';

/** An operation that adds an open or a blocked time. */
export type NewTime = Exclude<AvailabilityOperation, { type: 'delete' }>;
export type TimeKind = NewTime['type'];

export const isBookedSlot = (slot: AvailabilitySlot): boolean =>
  Boolean(slot.linked_order_id || slot.orderSummary);

/** The orders whose lesson at that time is not settled yet. */
const UNSETTLED = [
  'pending_payment',
  'paid_pending_coach_confirm',
  'reschedule_pending',
  'pending_topup',
];

const isAvailableSlot = (slot: AvailabilitySlot): boolean =>
  !isBookedSlot(slot) && slot.slot_type === 'available';

export function statusOf(slot: AvailabilitySlot): SlotStatus {
  if (isBookedSlot(slot)) {
    return UNSETTLED.includes(slot.orderSummary?.status ?? '') ? 'awaiting' : 'booked';
  }
  if (!isAvailableSlot(slot)) return 'blocked';
  return slot.isClosed ? 'closed' : 'available';
}

export function countSlots(slots: readonly AvailabilitySlot[]) {
  const countOf = (status: SlotStatus) => slots.filter((slot) => statusOf(slot) === status).length;
  return {
    booked: countOf('booked'),
    awaiting: countOf('awaiting'),
    available: countOf('available'),
  };
}

export const wallTimesOf = (slot: AvailabilitySlot, zone: string): WallTimeRange => ({
  start: timeLabelInTimezone(slot.start_at, zone),
  end: timeLabelInTimezone(slot.end_at, zone),
});

export const timeRangeLabel = (slot: AvailabilitySlot, zone: string): string =>
  rangeLabel(wallTimesOf(slot, zone));

/** Groups slots by the date on which they start, in the order of the server. */
export function groupAvailabilitySlotsByDate(slots: readonly AvailabilitySlot[], zone: string) {
  const days = new Map<string, AvailabilitySlot[]>();
  for (const slot of slots) {
    const date = dateKeyInTimezone(slot.start_at, zone);
    days.set(date, [...(days.get(date) ?? []), slot]);
  }
  return [...days].map(([date, ofDate]) => ({ date, slots: ofDate }));
}

export type SlotsByDate = ReadonlyMap<string, readonly AvailabilitySlot[]>;

/** Like `groupAvailabilitySlotsByDate`, with the slots of each day sorted by start. */
export function groupSlotsByDate(slots: readonly AvailabilitySlot[], zone: string): SlotsByDate {
  return new Map(
    groupAvailabilitySlotsByDate(slots, zone).map((day) => [
      day.date,
      day.slots.sort((a, b) => Date.parse(a.start_at) - Date.parse(b.start_at)),
    ]),
  );
}

const NO_SLOTS: readonly AvailabilitySlot[] = [];

/** Empty days share one array, so that their rows do not re-render. */
export const slotsOn = (byDate: SlotsByDate, date: string) => byDate.get(date) ?? NO_SLOTS;

export const kindOf = (slot: AvailabilitySlot): TimeKind =>
  slot.slot_type === 'available' ? 'create' : 'block';

export const minMinutesOf = (kind: TimeKind, policy: BookingPolicy): number =>
  kind === 'create' ? policy.minBookingHours * 60 : MIN_BLOCKED_MINUTES;

export function newTime(type: TimeKind, date: string, range: WallTimeRange, zone: string): NewTime {
  const startAt = zonedLocalToIso(date, range.start, zone);
  return { type, startAt, endAt: zonedLocalToIso(date, range.end, zone) };
}

/** Returns the replacement for a slot whose times change. It keeps the kind and the date. */
export const changedTime = (slot: AvailabilitySlot, range: WallTimeRange, zone: string): NewTime =>
  newTime(kindOf(slot), dateKeyInTimezone(slot.start_at, zone), range, zone);

/** The actual duration, which differs from the wall times across a daylight saving change. */
export const minutesOf = ({ startAt, endAt }: NewTime): number =>
  (Date.parse(endAt) - Date.parse(startAt)) / MINUTE_MS;

export const isTooShort = (time: NewTime, policy: BookingPolicy): boolean =>
  minutesOf(time) < minMinutesOf(time.type, policy);

/** Blocked times need no minimum notice. */
export const isTooSoon = (time: NewTime, policy: BookingPolicy, now: number): boolean =>
  time.type === 'create' && Date.parse(time.startAt) < now + policy.minAdvanceHours * HOUR_MS;

/** Marks the open times whose minimum notice has passed. */
export function withClosedTimes(
  slots: readonly AvailabilitySlot[],
  { minAdvanceHours }: BookingPolicy,
  now = Date.now(),
): AvailabilitySlot[] {
  const earliest = now + minAdvanceHours * HOUR_MS;
  return slots.map((slot) =>
    isAvailableSlot(slot) && Date.parse(slot.start_at) < earliest
      ? { ...slot, isClosed: true }
      : slot,
  );
}

/**
 * Returns the current date in the calendar's time zone, which can differ from the device's date.
 */
export const todayIn = (zone: string): string => dateKeyInTimezone(Date.now(), zone);
