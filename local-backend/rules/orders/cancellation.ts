import { freeCancelDeadline } from '../../../src/domain/orderRules';
import type { Backend } from '../../backendContext';
import type { InThreeLanguages } from '../../core/languages';
import { refusal } from '../../core/Refusal';
import type { State } from '../../core/State';
import { type Order, type OrderStatus, startOf } from '../../data/orders';
import { isBeingCharged } from '../../data/paymentAttempts';
import { notify } from '../notify';
import { bookableNow } from '../slots';
import { closeUnpaid } from './booking';
import { refundOrder } from './refunds';
import { newsOf, notifySides } from './transitions';

const CANCELLABLE: OrderStatus[] = [
  'pending_payment',
  'paid_pending_coach_confirm',
  'coach_confirmed',
  'reschedule_pending',
  'pending_topup',
];

const TIME_IS_OPEN: InThreeLanguages = [
  'This time can be booked again',
  '该时段可再次预约',
  '此時段可再次預約',
];
const TIME_IS_CLOSED: InThreeLanguages = [
  'This time stays unavailable',
  '该时段仍不可预约',
  '此時段仍不可預約',
];

/**
 * Whether the app shows the cancel button. The preview then tells whether cancelling is possible.
 */
export const isCancellationOffered = (order: Order): boolean =>
  CANCELLABLE.includes(order.status) && !order.isPaymentSettling;

export const freeCancelDeadlineOf = (order: Order): number =>
  freeCancelDeadline(
    startOf(order.reschedule?.original ?? order),
    startOf(order),
    order.freeCancelDays,
  );

/** The error code that explains why the learner cannot cancel now, or `undefined`. */
export function cancellationObstacle(state: State, order: Order): string | undefined {
  if (!CANCELLABLE.includes(order.status)) return 'ORDER_STATUS_INVALID';
  if (isBeingCharged(state, order)) return 'PAYMENT_CONFIRMING';
  const isAccepted =
    order.status !== 'pending_payment' && order.status !== 'paid_pending_coach_confirm';
  return isAccepted && state.now() > freeCancelDeadlineOf(order) ? 'LATE_NONREFUNDABLE' : undefined;
}

export function cancelOrder(backend: Backend, order: Order, key: string): void {
  const obstacle = cancellationObstacle(backend.state, order);
  if (obstacle) throw refusal(409, obstacle);
  order.cancellationKey = key;
  if (order.status === 'pending_payment') {
    closeUnpaid(backend, order);
  } else {
    refundOrder(backend.state, order, 'cancelled');
    notifySides(backend, order, 'order.cancelled_paid_student');
    const note = order.slots.some(bookableNow(backend.state)) ? TIME_IS_OPEN : TIME_IS_CLOSED;
    const news = newsOf(order, startOf(order), note);
    notify(backend, order.coachId, 'order.cancelled_refund_coach', news);
  }
}
