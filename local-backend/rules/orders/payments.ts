// How payments change an order. The payment attempts are in `rules/paymentAttempts.ts`.
import type { Backend } from '../../backendContext';
import { refusal } from '../../core/Refusal';
import type { State } from '../../core/State';
import type { Charge, Order, PaymentChannel } from '../../data/orders';
import { confirmPaidReschedule } from './reschedules';
import { moveTo, notifySides, touch } from './transitions';

/** The amount that is due now; `undefined` if the order is paid, closed or expired. */
export function amountDue(order: Order): Pick<Charge, 'purpose' | 'amount'> | undefined {
  if (order.status === 'pending_payment') return { purpose: 'order', amount: order.price.payable };
  const topup = order.status === 'pending_topup' ? order.reschedule?.topup : undefined;
  return topup && { purpose: 'reschedule_topup', amount: topup.amount };
}

export function notePaymentSettling(state: State, order: Order): void {
  if (order.isPaymentSettling) return;
  order.isPaymentSettling = true;
  touch(state, order);
}

/** Records a successful charge of the amount due, and moves the order on. */
export function takePayment(backend: Backend, order: Order, channel: PaymentChannel): void {
  const { state } = backend;
  const due = amountDue(order);
  if (!due) throw refusal(409, 'ORDER_STATUS_INVALID');
  order.charges.push({ ...due, channel, at: state.now() });
  order.isPaymentSettling = false;
  if (due.purpose === 'reschedule_topup') {
    confirmPaidReschedule(backend, order);
  } else {
    moveTo(state, order, 'paid_pending_coach_confirm');
    notifySides(backend, order, 'order.payment_received_student', 'order.payment_received_coach');
  }
}
