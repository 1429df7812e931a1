/*
 * Pins the calendar and range helpers to fixed dates, so that results do not depend on the day the
 * tests run. Calendar building and trimming of past days get "today" as an argument, while
 * formatting reads the clock and needs fake timers. Most rows sit at a month or year boundary,
 * where date arithmetic goes wrong most easily.
 */
import { monthsFrom, rangeText, remainingRange, withDate } from './dateRange';

test('shows the last day of a month under its weekday, followed by the rest of a year', () => {
  // Adding one to month index 11 must roll over into January 2026. December keeps 31 - 31 + 1 = 1
  // day, and its 3 empty cells put it under Wednesday.
  const months = monthsFrom(new Date(2025, 11, 31, 23, 59));
  expect(months).toHaveLength(12);
  expect(
    months.slice(0, 4).map(({ title, leadingDays, days }) => [title, leadingDays, days.length]),
  ).toEqual([
    ['2025 / 12', 3, 1],
    ['2026 / 01', 4, 31],
    ['2026 / 02', 0, 28],
    ['2026 / 03', 0, 31],
  ]);
  expect(months[0]?.days).toEqual([{ date: '2025-12-31', day: 31 }]);
  expect(months[2]?.days.at(-1)).toEqual({ date: '2026-02-28', day: 28 });
});

test.each([
  ['starts a new range', '', '', '2026-01-05', '2026-01-05', ''],
  ['ends an open range', '2026-01-05', '', '2026-01-09', '2026-01-05', '2026-01-09'],
  ['may end on the day it starts', '2026-01-05', '', '2026-01-05', '2026-01-05', '2026-01-05'],
  ['moves an open start forward', '2026-01-05', '', '2025-12-31', '2025-12-31', ''],
  [
    'starts a new range after a complete one',
    '2026-01-05',
    '2026-01-09',
    '2026-01-07',
    '2026-01-07',
    '',
  ],
])('a selected date %s', (_case, start, end, date, newStart, newEnd) => {
  expect(withDate({ start, end }, date)).toEqual({ start: newStart, end: newEnd });
});

test.each([
  ['2026-01-05', '2026-01-09', '2026-01-05', '2026-01-09'],
  ['2026-01-03', '2026-01-09', '2026-01-04', '2026-01-09'],
  ['2026-01-01', '2026-01-04', '2026-01-04', '2026-01-04'],
  ['2026-01-01', '2026-01-03', '', ''],
  ['2026-01-03', '', '', ''],
  ['', '', '', ''],
])('on January 4, "%s" to "%s" becomes "%s" to "%s"', (start, end, newStart, newEnd) => {
  // One minute before midnight, January 4 still counts as a whole day, because only the calendar
  // date is compared.
  const today = new Date(2026, 0, 4, 23, 59);
  expect(remainingRange({ start, end }, today)).toEqual({ start: newStart, end: newEnd });
});

test.each([
  ['en', '2026-02-05', '2026-02-09', 'Feb 5 - Feb 9'],
  ['zh-CN', '2025-12-31', '2026-01-04', '12月31日 - 1月4日'],
  ['en', '2027-01-03', '2027-01-04', 'Jan 3, 2027 - Jan 4, 2027'],
  ['en', 'soon', '2026-02-09', 'soon - Feb 9'],
  ['en', '2026-02-05', '', undefined],
] as const)(
  'in %s the dates from "%s" to "%s" are formatted as "%s"',
  (locale, start, end, text) => {
    // Years appear from 182 days away: January 3, 2027 is 367 days ahead, while December 31, 2025
    // is only one day back.
    jest.useFakeTimers({ now: new Date(2026, 0, 1) });
    expect(rangeText(locale, start, end)).toBe(text);
  },
);
