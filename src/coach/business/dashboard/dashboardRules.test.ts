import { inEnglish } from '@/testing/testTexts';

import { readCoachOperations } from '../records/operationsRecord';
import {
  compactAvailabilityHours,
  countWorkspaceActions,
  firstPendingPage,
  selectTodayLessons,
} from './coachWorkspaceSelectors';
import type { DashboardActions } from './dashboardActions';
import { nextStep } from './nextAction';

test.each([
  ['11:59', ['morning', 'noon']],
  ['12:00', ['noon', 'night']],
  ['16:20', ['noon', 'night']],
  ['23:00', ['noon', 'night']],
])("at %s, two of today's three lessons are listed: %j", (time, expected) => {
  const lessons = [
    ['night', '17', '20', 'coach_confirmed'],
    ['off', '09', '12', 'cancelled'],
    ['', '09', '12', 'coach_confirmed'],
    ['morning', '09', '12', 'completed'],
    ['noon', '13', '16', 'coach_confirmed'],
  ].map(([orderId = '', start, end, status = '']) => ({
    orderId,
    startsAt: `2027-01-05T${start}:00:00+09:00`,
    endsAt: `2027-01-05T${end}:00:00+09:00`,
    status,
  }));
  const now = Date.parse(`2027-01-05T${time}:00+09:00`);
  expect(selectTodayLessons(lessons, 2, now).map(({ orderId }) => orderId)).toEqual(expected);
  expect(selectTodayLessons(lessons, Infinity, now)).toHaveLength(3);
});

test.each([
  [[1, 2, 5], 8, 'openOrders'],
  [[-4, 2, 5], 7, 'openMessages'],
  [[0, 0, 5], 5, 'openReviews'],
  [[0, 0, 0], 0, 'openOrders'],
])('%j are %d pending tasks, and pressing them calls %s', (counts, total, page) => {
  const [orderActionCount = 0, messageReplyCount = 0, reviewReplyCount = 0] = counts;
  const tasks = { orderActionCount, messageReplyCount, reviewReplyCount };
  expect([countWorkspaceActions(tasks), firstPendingPage(tasks)]).toEqual([total, page]);
});

test('shows a fraction of an hour only below ten', () => {
  const hours = [7.25, 7, 9.96, 12.5, 1234, -3, NaN].map(compactAvailabilityHours);
  expect(hours).toEqual(['7.3', '7', '10', '13', '1,234', '0', '0']);
});

const DAY = { timezone: 'Asia/Tokyo', todaySchedule: [], tasks: {}, overview: {} };
const lesson = { type: 'lesson', title: 'Mia', resortName: 'Niseko', lessonType: 'group' };

test.each([
  [
    { ...lesson, startsAt: '2027-01-04T15:05:00Z', participantCount: 3 },
    '00:05 · Mia · Niseko · Group lesson · 3 participants',
    'View lesson',
  ],
  [{ ...lesson, lessonType: 'camp', participantCount: 0 }, '— · Mia · Niseko', 'View lesson'],
  [{ type: 'orders', count: 1 }, '1 order is waiting for action', 'Go to orders'],
  [{ type: 'party' }, 'New orders, messages, and reviews will appear here.', undefined],
])('the next step for %j', (nextAction, body, label) => {
  const record = readCoachOperations({ ...DAY, nextAction });
  const step = record && nextStep({ record, actions: {} as DashboardActions }, inEnglish, 'en');
  expect([step?.body, step?.button?.label]).toEqual([body, label]);
});

test('rejects a response without tasks, and omits the income without a currency', () => {
  expect(readCoachOperations({ ...DAY, nextAction: {}, tasks: null })).toBeUndefined();
  const overview = { status: 'ready', settledThisMonthMinor: 1, estimatedIncomeMinor: 1 };
  const record = readCoachOperations({ ...DAY, nextAction: {}, overview });
  expect(record?.overview).toEqual({ income: undefined, averageRating: null, ratingCount: 0 });
});
