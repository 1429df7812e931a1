/*
 * Checks which days the calendar offers from a given day on, and how choosing a date changes a
 * range.
 */
import { monthsFrom, rangeText, withDate } from './dateRange';

test('the last day of a month stands alone under its weekday, with three whole months after it', () => {
  // Months count from 0 here, so 11 is December. One minute before midnight, that day must still
  // be offered.
  const months = monthsFrom(new Date(2025, 11, 31, 23, 59));
  expect(months.map(({ title, leadingDays, days }) => [title, leadingDays, days.length])).toEqual([
    ['2025 / 12', 3, 1],
    ['2026 / 01', 4, 31],
    ['2026 / 02', 0, 28],
    ['2026 / 03', 0, 31],
  ]);
  expect(months[0]?.days).toEqual([{ date: '2025-12-31', day: 31 }]);
  expect(months[2]?.days.at(-1)).toEqual({ date: '2026-02-28', day: 28 });
});

// The columns are the range before, the chosen date and the range after. Dates compare correctly
// as texts because year, month and day have fixed widths.
test.each([
  ['starts with nothing held', '', '', '2026-01-05', '2026-01-05', ''],
  ['ends an open range', '2026-01-05', '', '2026-01-09', '2026-01-05', '2026-01-09'],
  ['may end on the day it starts', '2026-01-05', '', '2026-01-05', '2026-01-05', '2026-01-05'],
  ['moves an open start forward', '2026-01-05', '', '2025-12-31', '2025-12-31', ''],
  ['starts anew after a whole range', '2026-01-05', '2026-01-09', '2026-01-07', '2026-01-07', ''],
])('a chosen date %s', (_case, start, end, date, newStart, newEnd) => {
  expect(withDate({ start, end }, date)).toEqual({ start: newStart, end: newEnd });
});

test('a range has a text only when both days are known', () => {
  expect(rangeText('2026-01-05', '2026-01-09')).toBe('2026-01-05 - 2026-01-09');
  expect(rangeText('2026-01-05', '')).toBeUndefined();
});
