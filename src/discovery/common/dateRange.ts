import { twoDigits } from '@/domain/digits';
import { DAY_MS } from '@/domain/durations';
import { dateTimeFormat } from '@/domain/formatters';
import type { Locale } from '@/i18n/locales';

/** The first and last day of a trip as YYYY-MM-DD. Empty strings mean not selected. */
export interface DateRange {
  start: string;
  end: string;
}

export interface CalendarMonth {
  /** Year and month, such as "2026 / 01". */
  title: string;
  /** The number of empty cells before the first day, in weeks that start on Sunday. */
  leadingDays: number;
  days: { date: string; day: number }[];
}

const MONTHS_SHOWN = 12;

const dateOf = (year: number, month: number, day: number) =>
  [year, twoDigits(month + 1), twoDigits(day)].join('-');

/** Returns the rest of the current month and the following months of a year, in the device's time zone. */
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

/** Updates the range when a date is selected: completes an open range, or starts a new one. */
export function withDate({ start, end }: DateRange, date: string): DateRange {
  return start && !end && date >= start ? { start, end: date } : { start: date, end: '' };
}

/** Returns the part of a range that is not in the past, or an empty range if there is none. */
export function remainingRange({ start, end }: DateRange, today: Date): DateRange {
  const firstDay = dateOf(today.getFullYear(), today.getMonth(), today.getDate());
  if (start >= firstDay) return { start, end };
  return end >= firstDay ? { start: firstDay, end } : { start: '', end: '' };
}

const HALF_YEAR_MS = 182 * DAY_MS;

/** Formats a date for display. Dates more than half a year away include the year. */
function dateText(date: string, locale: Locale): string {
  const time = Date.parse(date);
  // The date may come from a link and be invalid.
  if (Number.isNaN(time)) return date;
  const isNear = Math.abs(time - Date.now()) < HALF_YEAR_MS;
  return dateTimeFormat(locale, {
    year: isNear ? undefined : 'numeric',
    month: 'short',
    day: 'numeric',
    timeZone: 'UTC',
  }).format(time);
}

/** Formats a complete range; returns undefined if either date is missing. */
export function rangeText(locale: Locale, start = '', end = ''): string | undefined {
  return start && end ? `${dateText(start, locale)} - ${dateText(end, locale)}` : undefined;
}
