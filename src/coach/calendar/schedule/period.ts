import {
  addDaysToDateKey,
  addMonthsToDateKey,
  dateKeyLabel,
  startOfWeekKey,
} from '@/domain/dateKeys';

import { monthAndYear } from '../dateLabels';

export const VIEW_MODES = ['threeDays', 'week', 'month'] as const;
export type ViewMode = (typeof VIEW_MODES)[number];

const DAYS = { threeDays: 3, week: 7, month: 42 };

export function shownDates(mode: ViewMode, anchor: string): string[] {
  const within = mode === 'month' ? addMonthsToDateKey(anchor, 0) : anchor;
  const first = mode === 'threeDays' ? anchor : startOfWeekKey(within);
  return Array.from({ length: DAYS[mode] }, (_, day) => addDaysToDateKey(first, day));
}

/** Returns the anchor date of the next or previous period. */
export function movedAnchor(mode: ViewMode, anchor: string, step: -1 | 1): string {
  if (mode === 'month') return addMonthsToDateKey(anchor, step);
  return addDaysToDateKey(anchor, step * DAYS[mode]);
}

/** Returns a date that is always in the displayed month, given the six weeks of a month view. */
export const midMonthOf = (dates: readonly string[]): string => dates[15] ?? '';

export function periodTitle(mode: ViewMode, dates: readonly string[], locale: string): string {
  if (mode === 'month') return monthAndYear(midMonthOf(dates), locale);
  return [dates[0], dates.at(-1)]
    .map((date = '') => dateKeyLabel(date, locale, { month: 'short', day: 'numeric' }))
    .join(' – ');
}
