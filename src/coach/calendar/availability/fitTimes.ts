import { MINUTE_MS } from '@/domain/durations';

import type { AvailabilityOperation, AvailabilitySlot } from '../../coachAvailabilityApi';
import type { BookingPolicy } from '../../launchLimits';
import {
  isBookedSlot,
  isTooShort,
  kindOf,
  type NewTime,
  statusOf,
  type TimeKind,
} from '../slotRules';
import { STEP_MINUTES } from '../timeGrid';

const GRID_MS = STEP_MINUTES * MINUTE_MS;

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

const deletionOf = ({ id }: AvailabilitySlot) => ({ type: 'delete', id }) as const;

interface FittedTimes {
  operations: AvailabilityOperation[];
  /** The booked lessons in blocked times, or the blocked slots in open times. */
  kept: AvailabilitySlot[];
}

interface FitOptions {
  policy: BookingPolicy;
  /** Open times replace blocked ones only on request, because those may be days off. */
  opensBlocked?: boolean;
  now?: number;
}

/**
 * Fits new times, which are all of one kind, into a calendar: the server refuses a batch in which
 * any time overlaps another. Blocked times replace the open ones that they touch. Booked lessons
 * always stay.
 */
export function fitTimes(
  times: readonly NewTime[],
  slots: readonly AvailabilitySlot[],
  { policy, opensBlocked = false, now = Date.now() }: FitOptions,
): FittedTimes {
  const kind = times[0]?.type ?? 'create';
  // What is over needs no change, and is not in the calendar that was loaded.
  const earliest = now - (now % GRID_MS);
  const spans = times
    .map(spanOfTime)
    .map(({ start, end }) => ({ start: Math.max(start, earliest), end }))
    .filter(({ start, end }) => start < end);
  const touched = slots.filter((slot) => spans.some((span) => overlaps(spanOfSlot(slot), span)));
  const replaced = touched.filter(
    (slot) => (kind === 'block' || opensBlocked) && !isBookedSlot(slot) && kindOf(slot) !== kind,
  );
  const staying = touched.filter((slot) => !replaced.includes(slot));

  const fits = (time: NewTime) => !isTooShort(time, policy);
  const added = spans
    .flatMap((span) => partsOutside(span, staying.map(spanOfSlot)))
    .map((part) => timeOf(kind, part))
    .filter(fits);
  const rest = replaced
    .flatMap((slot) => partsOutside(spanOfSlot(slot), spans).map((p) => timeOf(kindOf(slot), p)))
    .filter((time) => fits(time) && (time.type === 'block' || Date.parse(time.startAt) >= now));
  return {
    operations: added.length > 0 ? [...replaced.map(deletionOf), ...rest, ...added] : [],
    kept: staying.filter((slot) =>
      kind === 'block' ? isBookedSlot(slot) : statusOf(slot) === 'blocked',
    ),
  };
}
