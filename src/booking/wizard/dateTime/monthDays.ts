import { addDateKeyDays, addDateKeyMonths, dateKeyLabel, monthOf } from '@/domain/dateKeys';

export interface RailDay {
  value: string;
  day: string;
  weekday: string;
  month: string;
}

/** The days of a month, YYYY-MM, with their labels. */
export function buildMonthDays(month: string, locale: string): RailDay[] {
  const days: RailDay[] = [];
  for (let value = `${month}-01`; monthOf(value) === month; value = addDateKeyDays(value, 1)) {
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
 * The day that a jump of so many months lands on: the first, or `today` in the present month.
 * Nothing for a month that is over at the resort.
 */
export function dateAfterMonthJump(
  selectedDate: string,
  months: number,
  { today, minDate }: { today: string; minDate: string },
): string | undefined {
  const first = addDateKeyMonths(selectedDate, months);
  if (monthOf(first) < monthOf(minDate)) return undefined;
  return monthOf(first) === monthOf(today) ? today : first;
}

type AvailabilityLevel = 'none' | 'tight' | 'some' | 'plenty';

export function availabilityLevel(slotCount: number): AvailabilityLevel {
  if (slotCount === 0) return 'none';
  if (slotCount <= 2) return 'tight';
  return slotCount <= 4 ? 'some' : 'plenty';
}
