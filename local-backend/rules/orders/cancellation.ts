import { freeCancelDeadline } from '../../../src/domain/orderRules';
import type { Backend } from '../../backendContext';
import { refusal } from '../../core/Refusal';
import type { State } from '../../core/State';
import { type Order, type OrderStatus, startOf } from '../../data/orders';
import { isBeingCharged } from '../../data/paymentAttempts';
import { closeUnpaid } from './booking';
import { refundOrder } from './refunds';
import { notifySides } from './transitions';

const CANCELLABLE: OrderStatus[] = [
  'pending_payment',
  'paid_pending_coach_confirm',
  'coach_confirmed',
  'reschedule_pending',
  'pending_topup',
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
    notifySides(backend, order, 'order.cancelled_paid_student', 'order.cancelled_refund_coach');
  }
}
