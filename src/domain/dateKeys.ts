// A date key, YYYY-MM-DD, is a calendar day and not a point in time, so no time zone is involved.
// Date keys can be compared as strings.
import { DAY_MS } from './durations';
import { formatInstant } from './formatters';

/** Returns the day's midnight in UTC, where every day has 24 hours; NaN for an invalid key. */
export function dateKeyTime(dateKey: string): number {
  const [, year, month, day] = /^(\d{4})-(\d\d)-(\d\d)$/.exec(dateKey) ?? [];
  return Date.UTC(Number(year), Number(month) - 1, Number(day));
}

/** Returns the UTC date of a timestamp. */
export function utcDateKey(time: number): string {
  return new Date(time).toISOString().slice(0, 10);
}

export function isDateKey(value: unknown): value is string {
  if (typeof value !== 'string') return false;
  const time = dateKeyTime(value);
  return !Number.isNaN(time) && utcDateKey(time) === value;
}

export function addDaysToDateKey(dateKey: string, days: number): string {
  return utcDateKey(dateKeyTime(dateKey) + days * DAY_MS);
}

/** Returns the first day of the month that is this many months later. */
export function addMonthsToDateKey(dateKey: string, months: number): string {
  const date = new Date(dateKeyTime(dateKey));
  return utcDateKey(Date.UTC(date.getUTCFullYear(), date.getUTCMonth() + months, 1));
}

/** Returns the month as YYYY-MM. */
export function monthOf(dateKey: string): string {
  return dateKey.slice(0, 7);
}

/** Returns the day of the week, where Sunday is 0. */
export function dayOfWeek(dateKey: string): number {
  return new Date(dateKeyTime(dateKey)).getUTCDay();
}

/** Returns the Monday on or before the date. */
export function startOfWeekKey(dateKey: string): string {
  return addDaysToDateKey(dateKey, -((dayOfWeek(dateKey) + 6) % 7));
}

/**
 * Formats the date independently of the device's time zone. An invalid key is returned unchanged.
 */
export function dateKeyLabel(
  dateKey: string,
  locale: string,
  options: Intl.DateTimeFormatOptions,
): string {
  return formatInstant(dateKeyTime(dateKey), locale, { ...options, timeZone: 'UTC' }) ?? dateKey;
}

export function weekday(dateKey: string, locale: string): string {
  return dateKeyLabel(dateKey, locale, { weekday: 'short' });
}

export function fullDate(dateKey: string, locale: string): string {
  return dateKeyLabel(dateKey, locale, { month: 'long', day: 'numeric', weekday: 'short' });
}
