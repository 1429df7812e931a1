import { normalizeOrderSlots, orderCoachResponseDeadlineAt } from '../../orderFormat';
import type { OrderListItem } from '../../orderTypes';
import { isTimestamp } from '../../records/values';

export function isClosedOrder({ status }: OrderListItem): boolean {
  return status === 'cancelled' || status === 'coach_rejected' || status === 'refunded';
}

export const bookedSlotsOf = ({ snapshot_json: snapshot, start_at, end_at }: OrderListItem) =>
  normalizeOrderSlots(snapshot?.slots, start_at, end_at);

/** Until when the coach can answer, in a coach's list. */
export function answerDeadlineOf(order: OrderListItem): string | number | null {
  const { answer_by: deadline, student_user_id: student, status, start_at: start } = order;
  if (isTimestamp(deadline)) return deadline;
  // The deadline of a new request is known even if the server does not send it.
  const isRequest = Boolean(student) && status === 'paid_pending_coach_confirm';
  return isRequest ? orderCoachResponseDeadlineAt(start) : null;
}

const versionOf = (order: OrderListItem) =>
  order.updated_at ??
  [order.status, order.payment_confirming, order.active_dispute_status].join('|');

/**
 * The comparison for `memo`: a card re-renders only when its order has changed, and ignores new
 * callbacks until then.
 */
export function showsSameOrder(before: { order: OrderListItem }, after: { order: OrderListItem }) {
  return before.order.id === after.order.id && versionOf(before.order) === versionOf(after.order);
}

export function earningsOnCard(order: OrderListItem) {
  if (order.coach_earnings) return order.coach_earnings;
  const grossAmount = order.subtotal_amount ?? 0;
  const displayAmount = Math.max(0, grossAmount - (order.commission_amount ?? 0));
  return { grossAmount, displayAmount, settlementStatus: 'estimated' as const };
}
