import { addDaysToDateKey } from '../../src/domain/dateKeys';
import { HOUR_MS } from '../../src/domain/durations';
import { COACH_RESPONSE_TIMEOUT_HOURS } from '../../src/domain/orderRules';
import { dateKeyInTimezone, zonedLocalToIso } from '../../src/domain/zonedTime';
import { refusal } from '../core/Refusal';
import type { State } from '../core/State';
import { iso } from '../core/time';
import { calendarOf, knownCalendarOf, type Slot, type TimeSpan } from '../data/calendars';
import { type Coach, zoneOf } from '../data/coaches/coach';

/**
 * The minimum notice leaves the learner time to pay, and then the coach time to accept, before the
 * order is refunded automatically.
 */
export const BOOKING_POLICY = {
  minAdvanceHours: COACH_RESPONSE_TIMEOUT_HOURS + 12,
  minBookingHours: 3,
};

export const hoursOf = (spans: TimeSpan[]): number =>
  spans.reduce((sum, { start, end }) => sum + end - start, 0) / HOUR_MS;

export const overlap = (a: TimeSpan, b: TimeSpan): boolean => a.start < b.end && b.start < a.end;

/** A slot as learners see it. */
export function offeredSlot(slot: Slot) {
  return { id: slot.id, start: iso(slot.start), end: iso(slot.end), hours: hoursOf([slot]) };
}

/**
 * Returns a function that tells whether a slot can be booked now. An order that is being rescheduled
 * can also keep its own slots.
 */
export function bookableNow(state: State, own: Slot[] = []): (slot: Slot) => boolean {
  const earliest = state.now() + BOOKING_POLICY.minAdvanceHours * HOUR_MS;
  return (slot) =>
    own.includes(slot) || (slot.type === 'available' && !slot.orderId && slot.start >= earliest);
}

export const hasFreeTime = (state: State, coach: Coach): boolean =>
  calendarOf(state, coach).slots.some(bookableNow(state));

/** Caches results: each search needs them for all coaches, and time zone calculations are slow. */
function cached<Key, Value>(work: (key: Key, zone: string) => Value) {
  const known = new Map<string, Value>();
  return (key: Key, zone: string): Value => {
    const value = known.get(`${zone} ${key}`) ?? work(key, zone);
    known.set(`${zone} ${key}`, value);
    return value;
  };
}
const midnightOf = cached((date: string, zone) => Date.parse(zonedLocalToIso(date, '00:00', zone)));
const dateOf = cached<number, string>(dateKeyInTimezone);

/** The bookable slots between two dates in the coach's time zone, both included. */
export function freeSlots(state: State, coach: Coach, first: string, last: string): Slot[] {
  const zone = zoneOf(coach);
  const [from, to] = [midnightOf(first, zone), midnightOf(addDaysToDateKey(last, 1), zone)];
  const isBookable = bookableNow(state);
  return calendarOf(state, coach).slots.filter(
    (slot) => slot.start >= from && slot.start < to && isBookable(slot),
  );
}

/** The number of free days between two dates, both included; `undefined` without dates. */
export function freeDaysOfTrip(
  state: State,
  coach: Coach,
  { dateStart, dateEnd }: { dateStart: string | undefined; dateEnd: string | undefined },
): number | undefined {
  if (!dateStart || !dateEnd) return undefined;
  const free = freeSlots(state, coach, dateStart, dateEnd);
  return new Set(free.map(({ start }) => dateOf(start, zoneOf(coach)))).size;
}

/**
 * Returns the chosen slots, sorted by start, or ends the request if any of them cannot be booked.
 * `own` are the slots that the order already has.
 */
export function chosenSlots(state: State, coach: Coach, ids: unknown, own: Slot[] = []): Slot[] {
  const wanted: unknown[] = Array.isArray(ids) ? ids : [];
  if (new Set(wanted).size < wanted.length) throw refusal(400, 'SLOT_OVERLAP');
  const slots = calendarOf(state, coach).slots.filter(({ id }) => wanted.includes(id));
  if (slots.length === 0 || slots.length < wanted.length) throw refusal(409, 'SLOT_NOT_FOUND');
  if (slots.some((slot) => slot.orderId && !own.includes(slot))) {
    throw refusal(409, 'SLOT_ALREADY_BOOKED');
  }
  if (!slots.every(bookableNow(state, own))) throw refusal(409, 'SLOT_NOT_FOUND');
  if (hoursOf(slots) < BOOKING_POLICY.minBookingHours) throw refusal(400, 'MIN_BOOKING_HOURS');
  return slots;
}

/** Reserves slots for an order, or with null returns them to the calendar. */
export function assignSlots(state: State, coachId: string, slots: Slot[], orderId: string | null) {
  for (const slot of slots) slot.orderId = orderId;
  const calendar = knownCalendarOf(state, coachId);
  if (calendar) calendar.version += 1;
}
