import { addDateKeyDays, addDateKeyMonths, dateKeyLabel, startOfWeekKey } from '@/domain/dateKeys';

import { monthAndYear } from '../dateLabels';

export const VIEW_MODES = ['threeDays', 'week', 'month'] as const;
export type ViewMode = (typeof VIEW_MODES)[number];

const DAYS = { threeDays: 3, week: 7, month: 42 };

export function shownDates(mode: ViewMode, anchor: string): string[] {
  const within = mode === 'month' ? addDateKeyMonths(anchor, 0) : anchor;
  const first = mode === 'threeDays' ? anchor : startOfWeekKey(within);
  return Array.from({ length: DAYS[mode] }, (_, day) => addDateKeyDays(first, day));
}

/** The anchor of the period before or after. */
export function movedAnchor(mode: ViewMode, anchor: string, step: -1 | 1): string {
  if (mode === 'month') return addDateKeyMonths(anchor, step);
  return addDateKeyDays(anchor, step * DAYS[mode]);
}

/** A date that is always inside the month of which the dates are the six weeks. */
export const midMonthOf = (dates: readonly string[]): string => dates[15] ?? '';

export function periodTitle(mode: ViewMode, dates: readonly string[], locale: string): string {
  if (mode === 'month') return monthAndYear(midMonthOf(dates), locale);
  return [dates[0], dates.at(-1)]
    .map((date = '') => dateKeyLabel(date, locale, { month: 'short', day: 'numeric' }))
    .join(' – ');
}
