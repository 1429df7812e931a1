// Dates in the device's own calendar. They are set to noon, so that a daylight saving change cannot
// move them to another day.

import { twoDigits } from '@/domain/digits';

export function formatDateKey(date: Date): string {
  return [date.getFullYear(), twoDigits(date.getMonth() + 1), twoDigits(date.getDate())].join('-');
}

/** Returns the current time if the text is not a date key. */
export function dateKeyToLocalDate(dateKey: string): Date {
  const [year = NaN, month = NaN, day = NaN] = dateKey.split('-').map(Number);
  return Number.isNaN(year + month + day) ? new Date() : new Date(year, month - 1, day, 12);
}

export function startOfLocalMonth(date: Date, monthsLater = 0): Date {
  return new Date(date.getFullYear(), date.getMonth() + monthsLater, 1, 12);
}

/** Returns the days of the month in whole weeks from Monday, with null for days of other months. */
export function calendarMonthCells(date: Date): (Date | null)[] {
  const [year, month] = [date.getFullYear(), date.getMonth()];
  const before = (startOfLocalMonth(date).getDay() + 6) % 7;
  const days = new Date(year, month + 1, 0).getDate();
  return Array.from({ length: Math.ceil((before + days) / 7) * 7 }, (_, cell) => {
    const day = cell - before + 1;
    return day >= 1 && day <= days ? new Date(year, month, day, 12) : null;
  });
}
