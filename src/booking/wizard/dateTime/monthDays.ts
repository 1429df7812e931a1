import { addDaysToDateKey, addMonthsToDateKey, dateKeyLabel, monthOf } from '@/domain/dateKeys';

import type { MonthSlots } from '../model/wizardState';

export interface RailDay {
  value: string;
  day: string;
  weekday: string;
  month: string;
}

/** Returns the days of a month (YYYY-MM) with their labels. */
export function buildMonthDays(month: string, locale: string): RailDay[] {
  const days: RailDay[] = [];
  for (let value = `${month}-01`; monthOf(value) === month; value = addDaysToDateKey(value, 1)) {
    days.push({
      value,
      day: dateKeyLabel(value, locale, { day: 'numeric' }),
      weekday: dateKeyLabel(value, locale, { weekday: 'short' }),
      month: dateKeyLabel(value, locale, { month: 'short' }),
    });
  }
  return days;
}

/**
 * Returns the day to select after moving by some months: the first day, or `today` in the current
 * month. Returns undefined for a month that is over at the resort.
 */
export function dateAfterMonthJump(
  selectedDate: string,
  months: number,
  { today, minDate }: { today: string; minDate: string },
): string | undefined {
  const first = addMonthsToDateKey(selectedDate, months);
  if (monthOf(first) < monthOf(minDate)) return undefined;
  return monthOf(first) === monthOf(today) ? today : first;
}

/** Returns the number of free times on each day that has any. */
export function countsByDay(monthSlots: MonthSlots | undefined): ReadonlyMap<string, number> {
  return new Map([...(monthSlots ?? [])].map(([day, slots]) => [day, slots.length]));
}

type AvailabilityLevel = 'none' | 'tight' | 'some' | 'plenty';

export function availabilityLevel(slotCount: number): AvailabilityLevel {
  if (slotCount === 0) return 'none';
  if (slotCount <= 2) return 'tight';
  return slotCount <= 4 ? 'some' : 'plenty';
}
