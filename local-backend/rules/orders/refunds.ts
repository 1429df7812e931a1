import { randomBytes } from 'node:crypto';

import { SECOND_MS } from '../../../src/domain/durations';
import type { Backend } from '../../backendContext';
import type { InThreeLanguages } from '../../core/languages';
import type { State } from '../../core/State';
import { type Order, type Refund, type RefundReason, startOf } from '../../data/orders';
import { roundMoney } from '../money';
import { notify } from '../notify';
import { bookPoints } from '../points';
import { assignSlots } from '../slots';
import { moveTo, newsOf } from './transitions';

const SETTLES_AFTER_MS = 3 * SECOND_MS;

const REASONS: Record<RefundReason, InThreeLanguages> = {
  cancelled: ['Cancelled by the student', '学员取消', '學員取消'],
  declined: ['Declined by the coach', '教练未接单', '教練未接單'],
  unanswered: ['Not accepted in time', '教练未及时确认', '教練未及時確認'],
  dispute: ['A reported problem', '课程问题反馈', '課程問題回報'],
};

/** Why an order was refunded, in the coach's own words if there are any. */
export function refundReasonOf({ declineReason: own }: Order, refund: Refund): InThreeLanguages {
  return own ? [own, own, own] : REASONS[refund.reason];
}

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
  // The app shows only the newest notification about an order, so this one repeats the reason.
  const news = newsOf(order, startOf(order), refundReasonOf(order, refund));
  notify(backend, order.learnerId, 'order.cancelled_refund_student', news);
}
