/*
 * Pins down the rules that the calendar views share: slot status, grouping by day, limits on
 * length and notice, the time grid, the timeline and the displayed periods. Most cases build slots
 * from Tokyo wall times, so the results do not depend on the zone of the machine.
 */
import { inEnglish } from '@/testing/testTexts';

import type { AvailabilitySlot } from '../coachAvailabilityApi';
import { DEFAULT_BOOKING_POLICY as POLICY } from '../launchLimits';
import { passesFilter } from './availability/slotFilters';
import { calendarMonthCells } from './localDates';
import { movedAnchor, periodTitle, shownDates } from './schedule/period';
import { blockOf } from './schedule/timeline';
import {
  groupAvailabilitySlotsByDate,
  groupSlotsByDate,
  isTooShort,
  isTooSoon,
  newTime,
  statusOf,
} from './slotRules';
import { daySummary, statusLabel } from './statusLabel';
import { halfHourTimeGrid, withPickedTime } from './timeGrid';

const TOKYO = 'Asia/Tokyo';
const SUMMARY = {
  student_name: null,
  resort_name: null,
  order_no: 'TN1',
  created_at: null,
  status: null,
};

/**
 * Takes wall times on 2025-03-10 in Tokyo. The start doubles as the id, and `more` is spread last
 * so that a case can override any field.
 */
function slot(start: string, end: string, more: Partial<AvailabilitySlot> = {}): AvailabilitySlot {
  const { startAt, endAt } = newTime('create', '2025-03-10', { start, end }, TOKYO);
  const open = { slot_type: 'available', linked_order_id: null, orderSummary: null };
  return { id: start, start_at: startAt, end_at: endAt, ...open, ...more };
}

// The summary has no status, so it is not among the unsettled ones and the slot counts as booked
// rather than awaiting.
test('a slot with only an order summary counts as booked in the schedule, but not in the editor', () => {
  const withSummary = slot('09:00', '12:00', { orderSummary: SUMMARY });
  expect(statusOf(withSummary)).toBe('booked');
  expect(passesFilter(withSummary, 'available')).toBe(true);
  expect(statusOf(slot('09:00', '12:00', { linked_order_id: 'o' }))).toBe('booked');
  expect(statusOf(slot('09:00', '12:00', { slot_type: 'other' }))).toBe('blocked');
});

// The pending part of the summary appears only if there is such a lesson, as the second summary
// shows.
test('a lesson that the coach has not accepted is pending, not booked', () => {
  const request = slot('09:00', '12:00', {
    orderSummary: { ...SUMMARY, status: 'paid_pending_coach_confirm' },
  });
  expect(statusLabel(inEnglish, request)).toBe('Awaiting coach confirmation');
  expect(daySummary(inEnglish, [request])).toBe('0 booked · 0 available · 1 pending');
  expect(daySummary(inEnglish, [slot('13:00', '16:00')])).toBe('0 booked · 1 available');
});

// Sorting works in place, but on the new array that grouping builds for each day. The second
// expectation relies on this, because `slots` must still be in its first order.
test('the schedule sorts the slots of a day, and the editor keeps the order of the server', () => {
  const slots = [slot('13:00', '16:00'), slot('05:00', '08:00')];
  expect(groupSlotsByDate(slots, TOKYO).get('2025-03-10')).toEqual([slots[1], slots[0]]);
  expect(groupAvailabilitySlotsByDate(slots, TOKYO)).toEqual([{ date: '2025-03-10', slots }]);
});

// The first case lasts 179 minutes, one short of the limit, and the second exactly 180, which is
// allowed. A block may last exactly 30 minutes, and one that ends before it starts has a negative
// length. In Paris, 01:00 to 04:00 runs from 00:00 to 02:00 UTC, which is only 120 minutes.
test.each([
  ['create', '09:00', '11:59', TOKYO, true],
  ['create', '09:00', '12:00', TOKYO, false],
  ['block', '09:00', '09:30', TOKYO, false],
  ['block', '09:00', '08:00', TOKYO, true],
  // Daylight saving starts that night, so it is one hour shorter.
  ['create', '01:00', '04:00', 'Europe/Paris', true],
] as const)('%s from %s to %s in %s is too short: %s', (kind, start, end, zone, expected) => {
  expect(isTooShort(newTime(kind, '2025-03-30', { start, end }, zone), POLICY)).toBe(expected);
});

// 09:00 in Tokyo is 00:00 UTC, so `dayBefore` is exactly 24 hours ahead of the start. That still
// counts as enough notice, and one millisecond later does not.
test('only open times need a minimum notice, exact to the minute', () => {
  const time = newTime('create', '2025-03-10', { start: '09:00', end: '12:00' }, TOKYO);
  const dayBefore = Date.parse('2025-03-09T00:00:00Z');
  expect(isTooSoon(time, POLICY, dayBefore)).toBe(false);
  expect(isTooSoon(time, POLICY, dayBefore + 1)).toBe(true);
  expect(isTooSoon({ ...time, type: 'block' }, POLICY, dayBefore + 1)).toBe(false);
});

// With a minimum of 180 minutes, the last start is 20:00 and its only end is 23:00. Moving the
// start to 10:00 would leave just two hours before 12:00, so the end becomes 13:00. Choosing an
// end keeps the start, even one like 09:15 that is not on a half hour.
test('the time grid respects the minimum length, and choosing a later start moves the end', () => {
  expect(halfHourTimeGrid('start', '', 0)).toHaveLength(37);
  expect(halfHourTimeGrid('start', '09:00', 180).at(-1)).toBe('20:00');
  expect(halfHourTimeGrid('end', '20:00', 180)).toEqual(['23:00']);
  const range = { start: '09:15', end: '12:00' };
  expect(withPickedTime(range, 'start', '10:00', 180)).toEqual({ start: '10:00', end: '13:00' });
  expect(withPickedTime(range, 'end', '14:00', 180)).toEqual({ start: '09:15', end: '14:00' });
});

// The first slot is cut to begin at 06:00, and its remaining hour gives 44 - 2 = 42, just enough
// to show times. The second starts three hours down, at 3 * 44 = 132, and its height of 20 is
// raised to 28. The third starts when the visible hours end. The last has an end earlier in the
// day than its start, so no length remains.
test.each([
  ['05:00', '07:00', { top: 0, height: 42, showsTimes: true }],
  ['09:00', '09:30', { top: 132, height: 28, showsTimes: false }],
  ['22:00', '23:00', undefined],
  ['21:00', '01:00', undefined],
])('the timeline shows %s to %s at %o', (start, end, block) => {
  expect(blockOf(slot(start, end), TOKYO)).toEqual(block);
});

// February 2021 starts on a Monday and fills four weeks exactly, yet the month view still spans 42
// dates. Moving by a month from January 31 lands on February 1, so no month is skipped. June 2025
// starts on a Sunday, the last column, hence index 6 for the 1st and 35 for the 30th.
test('periods start on Mondays and move by their own length', () => {
  const february = shownDates('month', '2021-02-20');
  expect([february[0], february.at(-1)]).toEqual(['2021-02-01', '2021-03-14']);
  expect(periodTitle('month', shownDates('month', '2025-03-31'), 'en')).toBe('March 2025');
  expect(periodTitle('week', shownDates('week', '2025-03-20'), 'en')).toBe('Mar 17 – Mar 23');
  expect(movedAnchor('threeDays', '2025-02-27', 1)).toBe('2025-03-02');
  expect(movedAnchor('month', '2025-01-31', 1)).toBe('2025-02-01');
  const june = calendarMonthCells(new Date(2025, 5, 9)).map((day) => day?.getDate());
  expect([june.length, june.indexOf(1), june.indexOf(30)]).toEqual([42, 6, 35]);
});
