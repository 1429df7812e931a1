import { twoDigits } from '@/domain/digits';
import { DAY_MS } from '@/domain/durations';
import { dateTimeFormat } from '@/domain/formatters';
import type { Locale } from '@/i18n/locales';

/** A trip's first and last day, as calendar dates YYYY-MM-DD; empty texts while they are open. */
export interface DateRange {
  start: string;
  end: string;
}

export interface CalendarMonth {
  /** The year and the month, such as "2026 / 01". */
  title: string;
  /** The days before the first one in its week, Sunday first. */
  leadingDays: number;
  days: { date: string; day: number }[];
}

const MONTHS_SHOWN = 4;

const dateOf = (year: number, month: number, day: number) =>
  [year, twoDigits(month + 1), twoDigits(day)].join('-');

/** This month from today on, and the months after it, by the device's own calendar. */
export function monthsFrom(today: Date): CalendarMonth[] {
  return Array.from({ length: MONTHS_SHOWN }, (_, ahead) => {
    const first = new Date(
      today.getFullYear(),
      today.getMonth() + ahead,
      ahead === 0 ? today.getDate() : 1,
    );
    const year = first.getFullYear();
    const month = first.getMonth();
    const lastDay = new Date(year, month + 1, 0).getDate();
    const days = Array.from({ length: lastDay - first.getDate() + 1 }, (_entry, offset) => {
      const day = first.getDate() + offset;
      return { day, date: dateOf(year, month, day) };
    });
    return { title: `${year} / ${twoDigits(month + 1)}`, leadingDays: first.getDay(), days };
  });
}

/** What a range becomes when a date is chosen: the end of an open one, or the start of the next. */
export function withDate({ start, end }: DateRange, date: string): DateRange {
  return start && !end && date >= start ? { start, end: date } : { start: date, end: '' };
}

/** What is left of a range on a given day; nothing once its last day has passed. */
export function remainingRange({ start, end }: DateRange, today: Date): DateRange {
  const firstDay = dateOf(today.getFullYear(), today.getMonth(), today.getDate());
  if (start >= firstDay) return { start, end };
  return end >= firstDay ? { start: firstDay, end } : { start: '', end: '' };
}

const HALF_YEAR_MS = 182 * DAY_MS;

/** A calendar date as people write it: the year only when it is not the nearest such day. */
function dateText(date: string, locale: Locale): string {
  const time = Date.parse(date);
  // A link may hold anything.
  if (Number.isNaN(time)) return date;
  const isNear = Math.abs(time - Date.now()) < HALF_YEAR_MS;
  return dateTimeFormat(locale, {
    year: isNear ? undefined : 'numeric',
    month: 'short',
    day: 'numeric',
    timeZone: 'UTC',
  }).format(time);
}

/** Both days of a trip, or nothing while one is open. */
export function rangeText(locale: Locale, start = '', end = ''): string | undefined {
  return start && end ? `${dateText(start, locale)} - ${dateText(end, locale)}` : undefined;
}
