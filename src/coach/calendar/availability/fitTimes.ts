import type { AvailabilityOperation, AvailabilitySlot } from '../../coachAvailability';
import type { BookingPolicy } from '../../launchLimits';
import { isBookedSlot, isTooShort, type NewTime, type TimeKind } from '../slotRules';

interface Span {
  start: number;
  end: number;
}

const spanOfSlot = (slot: AvailabilitySlot): Span => ({
  start: Date.parse(slot.start_at),
  end: Date.parse(slot.end_at),
});
const spanOfTime = (time: NewTime): Span => ({
  start: Date.parse(time.startAt),
  end: Date.parse(time.endAt),
});
const overlaps = (a: Span, b: Span) => a.start < b.end && b.start < a.end;

/** Returns the parts of a span that none of the others covers. */
function partsOutside(span: Span, others: readonly Span[]): Span[] {
  return others.reduce(
    (parts, { start, end }) =>
      parts.flatMap((part) =>
        [
          { start: part.start, end: Math.min(part.end, start) },
          { start: Math.max(part.start, end), end: part.end },
        ].filter((rest) => rest.start < rest.end),
      ),
    [span],
  );
}

const timeOf = (type: TimeKind, { start, end }: Span): NewTime => ({
  type,
  startAt: new Date(start).toISOString(),
  endAt: new Date(end).toISOString(),
});

interface FittedTimes {
  operations: AvailabilityOperation[];
  /** The slots that keep their times although they overlap the wanted ones. */
  kept: AvailabilitySlot[];
}

/** Opens the wanted times where nothing else is. Parts that are too short for a lesson are left out. */
function fitOpenTimes(times: readonly NewTime[], slots: AvailabilitySlot[], policy: BookingPolicy) {
  const operations: NewTime[] = [];
  const kept = new Set<AvailabilitySlot>();
  for (const time of times) {
    const span = spanOfTime(time);
    const others = slots.filter((slot) => overlaps(spanOfSlot(slot), span));
    const parts = partsOutside(span, others.map(spanOfSlot)).map((part) => timeOf('create', part));
    const longEnough = parts.filter((part) => !isTooShort(part, policy));
    operations.push(...longEnough);
    const isPartLost = longEnough.length < parts.length;
    for (const slot of others) {
      if (isPartLost || isBookedSlot(slot) || slot.slot_type !== 'available') kept.add(slot);
    }
  }
  return { operations, kept: [...kept] };
}

/** Blocks the wanted times except for booked lessons, and closes the open times that they touch. */
function fitBlockedTimes(
  times: readonly NewTime[],
  slots: AvailabilitySlot[],
  policy: BookingPolicy,
  now: number,
) {
  // What is over needs no block, and is not in the calendar that was loaded.
  const spans = times
    .map(spanOfTime)
    .map(({ start, end }) => ({ start: Math.max(start, now), end }))
    .filter(({ start, end }) => start < end);
  const touched = slots.filter((slot) => spans.some((span) => overlaps(spanOfSlot(slot), span)));
  const kept = touched.filter(isBookedSlot);
  const closed = touched.filter((slot) => !isBookedSlot(slot) && slot.slot_type === 'available');
  const staying = touched.filter((slot) => !closed.includes(slot)).map(spanOfSlot);
  const stillOpen = closed
    .flatMap((slot) => partsOutside(spanOfSlot(slot), spans))
    .filter(({ start }) => start >= now)
    .map((rest) => timeOf('create', rest))
    .filter((rest) => !isTooShort(rest, policy));
  const blocked = spans.flatMap((span) => partsOutside(span, staying));
  const operations: AvailabilityOperation[] = [
    ...closed.map(({ id }) => ({ type: 'delete', id }) as const),
    ...stillOpen,
    ...blocked.map((span) => timeOf('block', span)),
  ];
  return { operations, kept };
}

/**
 * Fits new times, which are all of one kind, into a calendar: the server refuses a batch in which
 * any time overlaps another.
 */
export function fitTimes(
  times: readonly NewTime[],
  slots: AvailabilitySlot[],
  policy: BookingPolicy,
  now = Date.now(),
): FittedTimes {
  return times.some(({ type }) => type === 'block')
    ? fitBlockedTimes(times, slots, policy, now)
    : fitOpenTimes(times, slots, policy);
}
