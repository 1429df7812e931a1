import { randomBytes } from 'node:crypto';

import { SECOND_MS } from '../../../src/domain/durations';
import type { Backend } from '../../backendContext';
import type { State } from '../../core/State';
import type { Order, Refund, RefundReason } from '../../data/orders';
import { roundMoney } from '../money';
import { bookPoints } from '../points';
import { assignSlots } from '../slots';
import { moveTo, notifySides } from './transitions';

const SETTLES_AFTER_MS = 3 * SECOND_MS;

/** The amount that the learner has paid and not got back. */
export function paidAmountOf({ charges, refunds, price }: Order): number {
  const sum = (entries: { amount: number }[]) => entries.reduce((a, { amount }) => a + amount, 0);
  return roundMoney(sum(charges) - sum(refunds), price.currency);
}

/** The refund that ended the order, if any. */
export const closingRefundOf = ({ refunds: [refund] }: Order): Refund | undefined => refund;

function newRefund(state: State, reason: RefundReason, amount: number): Refund {
  const [id, now] = [`re_test_${randomBytes(6).toString('hex')}`, state.now()];
  return { id, reason, amount, points: undefined, requestedAt: now, dueAt: now + SETTLES_AFTER_MS };
}

/** Ends a paid order: makes its time available again, and starts to return all money and points. */
export function refundOrder(state: State, order: Order, reason: RefundReason): void {
  const isRescheduling = order.status === 'reschedule_pending' || order.status === 'pending_topup';
  const wanted = isRescheduling ? order.reschedule?.wanted.slots : undefined;
  if (isRescheduling) delete order.reschedule;
  moveTo(state, order, reason === 'declined' ? 'coach_rejected' : 'refund_processing');
  assignSlots(state, order.coachId, [...order.slots, ...(wanted ?? [])], null);
  order.refunds.push({
    ...newRefund(state, reason, paidAmountOf(order)),
    points: bookPoints(state, order.learnerId, 'refund_points_pending', order.price.points),
  });
}

export function settleRefund(backend: Backend, order: Order, refund: Refund): void {
  moveTo(backend.state, order, 'refunded');
  refund.settledAt = backend.state.now();
  if (refund.points) refund.points.change_type = 'refund_points_released';
  notifySides(backend, order, 'order.cancelled_refund_student');
}
