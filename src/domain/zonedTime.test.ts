/*
 * Checks conversion between wall times and instants, and the date and format helpers it builds on.
 * The cases concentrate on days when clocks change and on invalid input.
 */
import {
  addDaysToDateKey,
  addMonthsToDateKey,
  fullDate,
  isDateKey,
  startOfWeekKey,
} from './dateKeys';
import { dateTimeFormat, formatInstant } from './formatters';
import { dateKeyInTimezone, isTimeZone, timeLabelInTimezone, zonedLocalToIso } from './zonedTime';

// At 05:00 in New York on 9 March, the first guess uses the offset −5 and gives 10:00 UTC. By then
// the offset is −4, so the second pass gives 09:00. The Berlin case in October needs the same
// correction.
test.each([
  ['Asia/Tokyo', '2025-03-10', '09:00', '2025-03-10T00:00:00.000Z'],
  ['Asia/Tokyo', '2025-03-10', '00:00', '2025-03-09T15:00:00.000Z'],
  ['America/New_York', '2025-03-09', '05:00', '2025-03-09T09:00:00.000Z'],
  ['America/New_York', '2025-11-02', '03:00', '2025-11-02T08:00:00.000Z'],
  ['Europe/Berlin', '2025-03-30', '01:30', '2025-03-30T00:30:00.000Z'],
  ['Europe/Berlin', '2025-10-26', '01:30', '2025-10-25T23:30:00.000Z'],
])('in %s, %s %s is %s, and converts back', (zone, dateKey, wallTime, instant) => {
  expect(zonedLocalToIso(dateKey, wallTime, zone)).toBe(instant);
  expect(dateKeyInTimezone(instant, zone)).toBe(dateKey);
  expect(timeLabelInTimezone(instant, zone)).toBe(wallTime);
});

test('date keys follow the calendar without time zones', () => {
  // The result is the first of the month, so the missing 31 February cannot spill into March.
  expect(addMonthsToDateKey('2025-03-31', -1)).toBe('2025-02-01');
  expect(addDaysToDateKey('2024-02-28', 1)).toBe('2024-02-29');
  // Weeks start on Monday, and 9 March 2025 is a Sunday.
  expect(startOfWeekKey('2025-03-09')).toBe('2025-03-03');
  expect(startOfWeekKey('2025-03-10')).toBe('2025-03-10');
  expect(fullDate('2025-03-10', 'en')).toBe('Mon, March 10');
  // The second value has the right form but is no calendar day; the third lacks leading zeros.
  expect(['2025-02-28', '2025-02-30', '2025-2-1'].map(isDateKey)).toEqual([true, false, false]);
});

test('an unknown time zone or an invalid time returns a value and does not throw', () => {
  expect(['Asia/Tokyo', 'Mars/Olympus', ''].map(isTimeZone)).toEqual([true, false, false]);
  expect(formatInstant('soon', 'en', {})).toBeUndefined();
  expect(formatInstant(0, 'en', { timeZone: 'Mars/Olympus' })).toBeUndefined();
});

test('Chinese formatters use the script in their language tag, and are created once', () => {
  expect(dateTimeFormat('zh-TW').resolvedOptions().locale).toBe('zh-Hant-TW');
  // This compares identity, so equal options must return the same object.
  expect(dateTimeFormat('zh-CN', { day: 'numeric' })).toBe(
    dateTimeFormat('zh-CN', { day: 'numeric' }),
  );
});
