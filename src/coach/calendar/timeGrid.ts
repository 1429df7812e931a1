import { minutesOfWallTime, wallTimeOf } from '@/domain/zonedTime';

/** Two wall times on the same date, in the calendar's time zone. */
export interface WallTimeRange {
  start: string;
  end: string;
}

export type RangeField = keyof WallTimeRange;

const FIRST_MINUTE = 5 * 60;
export const LAST_MINUTE = 23 * 60;
export const STEP_MINUTES = 30;

const GRID = Array.from(
  { length: (LAST_MINUTE - FIRST_MINUTE) / STEP_MINUTES + 1 },
  (_, step) => FIRST_MINUTE + step * STEP_MINUTES,
);

export const rangeLabel = ({ start, end }: WallTimeRange): string => `${start}–${end}`;

/** Returns the wall times that can be chosen for a field without making the range too short. */
export function halfHourTimeGrid(field: RangeField, start: string, minMinutes: number): string[] {
  const earliestEnd = minutesOfWallTime(start) + minMinutes;
  return GRID.filter((minute) =>
    field === 'start' ? minute + minMinutes <= LAST_MINUTE : minute >= earliestEnd,
  ).map(wallTimeOf);
}

/**
 * Updates a range after a time was picked. A later start moves the end if the range would be too
 * short.
 */
export function withPickedTime(
  range: WallTimeRange,
  field: RangeField,
  time: string,
  minMinutes: number,
): WallTimeRange {
  if (field === 'end') return { ...range, end: time };
  const earliestEnd = minutesOfWallTime(time) + minMinutes;
  const end = minutesOfWallTime(range.end) < earliestEnd ? wallTimeOf(earliestEnd) : range.end;
  return { start: time, end };
}
