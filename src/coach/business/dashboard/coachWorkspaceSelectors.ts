import { countOf } from '@/domain/fields';
import { formatNumber } from '@/domain/formatters';

import type { TodayLesson, WorkspaceTasks } from '../records/operationsRecord';

const CALLED_OFF = ['cancelled', 'refunded', 'coach_rejected'];

/** A lesson whose start cannot be read comes last. */
const startOf = ({ startsAt }: { startsAt: string }) =>
  Date.parse(startsAt) || Number.MAX_SAFE_INTEGER;

/** The booked lessons that take place, the earliest first. */
export function selectTodayLessons<
  Lesson extends Pick<TodayLesson, 'orderId' | 'status' | 'startsAt'>,
>(items: readonly Lesson[], limit = 2): Lesson[] {
  return items
    .filter(({ orderId, status }) => orderId && !CALLED_OFF.includes(status))
    .sort((a, b) => startOf(a) - startOf(b))
    .slice(0, Math.max(0, limit));
}

type WaitingCounts = Pick<
  WorkspaceTasks,
  'orderActionCount' | 'messageReplyCount' | 'reviewReplyCount'
>;

export function countWorkspaceActions(tasks: WaitingCounts): number {
  const counts = [tasks.orderActionCount, tasks.messageReplyCount, tasks.reviewReplyCount];
  return counts.reduce((sum, count) => sum + Math.max(0, count), 0);
}

/** Where the most pressing of the things that wait is dealt with. */
export function firstPendingPage(tasks: WaitingCounts) {
  if (tasks.orderActionCount > 0) return 'openOrders';
  if (tasks.messageReplyCount > 0) return 'openMessages';
  return tasks.reviewReplyCount > 0 ? 'openReviews' : 'openOrders';
}

/** With a fraction digit only below 10, and the same in every language. */
export function compactAvailabilityHours(hours: unknown): string {
  const value = Math.max(0, countOf(hours));
  return formatNumber(value, 'en-US', { maximumFractionDigits: value < 10 ? 1 : 0 });
}
