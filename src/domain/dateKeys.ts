// A date key, YYYY-MM-DD, names a day of the calendar and no moment: no time zone enters here.
// Keys compare as texts.
import { DAY_MS } from './durations';
import { formatInstant } from './formatters';

/** The day's midnight in UTC, where every day has 24 hours; NaN for a text that is no key. */
export function dateKeyTime(dateKey: string): number {
  const [, year, month, day] = /^(\d{4})-(\d\d)-(\d\d)$/.exec(dateKey) ?? [];
  return Date.UTC(Number(year), Number(month) - 1, Number(day));
}

/** The date of a moment in UTC. */
export function utcDateKey(time: number): string {
  return new Date(time).toISOString().slice(0, 10);
}

export function isDateKey(value: unknown): value is string {
  if (typeof value !== 'string') return false;
  const time = dateKeyTime(value);
  return !Number.isNaN(time) && utcDateKey(time) === value;
}

export function addDateKeyDays(dateKey: string, days: number): string {
  return utcDateKey(dateKeyTime(dateKey) + days * DAY_MS);
}

/** The first day of the month so many months later. */
export function addDateKeyMonths(dateKey: string, months: number): string {
  const date = new Date(dateKeyTime(dateKey));
  return utcDateKey(Date.UTC(date.getUTCFullYear(), date.getUTCMonth() + months, 1));
}

/** The month, as YYYY-MM. */
export function monthOf(dateKey: string): string {
  return dateKey.slice(0, 7);
}

/** The day of the week, Sunday being 0. */
export function dayOfWeek(dateKey: string): number {
  return new Date(dateKeyTime(dateKey)).getUTCDay();
}

/** The Monday on or before the date. */
export function startOfWeekKey(dateKey: string): string {
  return addDateKeyDays(dateKey, -((dayOfWeek(dateKey) + 6) % 7));
}

/** Writes the date itself, wherever the device is. A text that is no key stays as it is. */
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
