import { countOf } from '@/domain/fields';
import { formatNumber } from '@/domain/formatters';

import type { TodayLesson, WorkspaceTasks } from '../records/operationsRecord';

const CANCELLED_STATUSES = ['cancelled', 'refunded', 'coach_rejected'];

/** Lessons without a valid start are sorted last. */
const startOf = ({ startsAt }: { startsAt: string }) =>
  Date.parse(startsAt) || Number.MAX_SAFE_INTEGER;

/**
 * Returns booked lessons that were not cancelled, earliest first. If there are more than the limit,
 * those that are over are left out first.
 */
export function selectTodayLessons<
  Lesson extends Pick<TodayLesson, 'orderId' | 'status' | 'startsAt' | 'endsAt'>,
>(items: readonly Lesson[], limit = 2, now = Date.now()): Lesson[] {
  const lessons = items
    .filter(({ orderId, status }) => orderId && !CANCELLED_STATUSES.includes(status))
    .sort((a, b) => startOf(a) - startOf(b));
  const ended = lessons.filter(({ endsAt }) => Date.parse(endsAt) <= now).length;
  const first = Math.max(0, Math.min(ended, lessons.length - limit));
  return lessons.slice(first, first + limit);
}

type WaitingCounts = Pick<
  WorkspaceTasks,
  'orderActionCount' | 'messageReplyCount' | 'reviewReplyCount'
>;

export function countWorkspaceActions(tasks: WaitingCounts): number {
  const counts = [tasks.orderActionCount, tasks.messageReplyCount, tasks.reviewReplyCount];
  return counts.reduce((sum, count) => sum + Math.max(0, count), 0);
}

/** Returns the page with the most urgent pending tasks. */
export function firstPendingPage(tasks: WaitingCounts) {
  if (tasks.orderActionCount > 0) return 'openOrders';
  if (tasks.messageReplyCount > 0) return 'openMessages';
  return tasks.reviewReplyCount > 0 ? 'openReviews' : 'openOrders';
}

/** Shows a fraction digit only below 10, in the same format for every language. */
export function compactAvailabilityHours(hours: unknown): string {
  const value = Math.max(0, countOf(hours));
  return formatNumber(value, 'en-US', { maximumFractionDigits: value < 10 ? 1 : 0 });
}
