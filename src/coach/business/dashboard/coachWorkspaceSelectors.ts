import { countOf } from '@/domain/fields';
import { formatNumber } from '@/domain/formatters';

import type { TodayLesson, WorkspaceTasks } from '../records/operationsRecord';

const CANCELLED_STATUSES = ['cancelled', 'refunded', 'coach_rejected'];

/** Lessons without a valid start are sorted last. */
const startOf = ({ startsAt }: { startsAt: string }) =>
  Date.parse(startsAt) || Number.MAX_SAFE_INTEGER;

const SHOWN_LESSONS = 2;

/**
 * Returns two of the booked lessons that were not cancelled, earliest first. While there is one that
 * has not ended, it is among them.
 */
export function selectTodayLessons<
  Lesson extends Pick<TodayLesson, 'orderId' | 'status' | 'startsAt' | 'endsAt'>,
>(items: readonly Lesson[], now = Date.now()): Lesson[] {
  const lessons = items
    .filter(({ orderId, status }) => orderId && !CANCELLED_STATUSES.includes(status))
    .sort((a, b) => startOf(a) - startOf(b));
  const ended = lessons.filter(({ endsAt }) => Date.parse(endsAt) <= now).length;
  const first = Math.max(0, Math.min(ended, lessons.length - SHOWN_LESSONS));
  return lessons.slice(first, first + SHOWN_LESSONS);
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
