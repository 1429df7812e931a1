import { DAY_MS, HOUR_MS } from './durations';

/** Whether the learner has to pay an order, or the price difference of a new time. */
export const awaitsPayment = (status: string | null | undefined): boolean =>
  status === 'pending_payment' || status === 'pending_topup';

/**
 * An order that waits for its completion is completed automatically after this many days of 24
 * hours from the lesson.
 */
export const ORDER_AUTO_COMPLETE_DAYS = 3;

/** A coach must respond to a paid order at least this long before the lesson starts. */
export const COACH_RESPONSE_TIMEOUT_HOURS = 24;

/** A report that the coach has not answered after this time goes to the platform. */
export const DISPUTE_ANSWER_HOURS = 48;

/** Learners can ask for another time until then. */
export const rescheduleDeadline = (lessonStart: number): number => lessonStart - 24 * HOUR_MS;

/** A request for another time ends if the coach has not answered it by then. */
export const rescheduleAnswerDeadline = (requestedAt: number, lessonStart: number): number =>
  Math.min(requestedAt + 24 * HOUR_MS, lessonStart - 12 * HOUR_MS);

/** A reschedule to an earlier time brings the deadline forward; one to a later time changes nothing. */
export const freeCancelDeadline = (bookedStart: number, start: number, days: number): number =>
  Math.min(bookedStart, start) - days * DAY_MS;

type DefaultOrderWorkTab = 'action_required' | 'scheduled' | 'active' | 'all';

/**
 * Selects the first orders tab to open: the one where the user has to act, or else the next
 * lessons. If all orders have ended, it is the tab that lists them.
 */
export function selectDefaultOrderWorkTab(
  counts: Readonly<Partial<Record<DefaultOrderWorkTab, number>>>,
): DefaultOrderWorkTab {
  const { action_required: toDo = 0, scheduled = 0, active = 0, all = 0 } = counts;
  if (toDo > 0) return 'action_required';
  if (scheduled > 0) return 'scheduled';
  return active === 0 && all > 0 ? 'all' : 'active';
}
