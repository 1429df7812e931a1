export const SECOND_MS = 1000;
export const MINUTE_MS = 60 * SECOND_MS;
export const HOUR_MS = 60 * MINUTE_MS;
export const DAY_MS = 24 * HOUR_MS;

/** A time in the future is not within the last hour or day: the phone's clock was set back since. */
export function isWithinLast(milliseconds: number, time: number): boolean {
  const age = Date.now() - time;
  return age >= 0 && age < milliseconds;
}
