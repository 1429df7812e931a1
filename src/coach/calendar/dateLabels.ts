/*
 * Turns date keys into calendar text for a locale.
 */
import { addDaysToDateKey, dateKeyLabel } from '@/domain/dateKeys';

/**
 * This date is a Monday, so adding 0 to 6 days gives the weekdays in order.
 */
const A_MONDAY = '2024-01-01';

/** Returns the names of the weekdays, starting with Monday. */
export function calendarWeekdayLabels(locale: string, weekday: 'short' | 'narrow' = 'short') {
  return Array.from({ length: 7 }, (_, day) =>
    dateKeyLabel(addDaysToDateKey(A_MONDAY, day), locale, { weekday }),
  );
}

/**
 * Reads from index 8: '2024-01-05' gives 5.
 */
export const dayNumber = (dateKey: string): number => Number(dateKey.slice(8));

export const monthAndYear = (dateKey: string, locale: string): string =>
  dateKeyLabel(dateKey, locale, { month: 'long', year: 'numeric' });

export const numericDate = (dateKey: string, locale: string): string =>
  dateKeyLabel(dateKey, locale, {});
