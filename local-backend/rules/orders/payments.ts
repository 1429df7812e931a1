// What an order needs to know of paying. Attempts, keys and pages are the payment calls' business.
import { refusal } from '../../core/refusal';
import type { State } from '../../core/state';
import type { Charge, Order, PaymentChannel } from '../../data/orders';
import type { Backend } from '../../family';
import { confirmPaidReschedule } from './reschedules';
import { moveTo, tell, touch } from './transitions';

/** What the order can be charged now; nothing once it is paid, closed or expired. */
export function amountDue(order: Order): Pick<Charge, 'purpose' | 'amount'> | undefined {
  if (order.status === 'pending_payment') return { purpose: 'order', amount: order.price.payable };
  const topup = order.status === 'pending_topup' ? order.reschedule?.topup : undefined;
  return topup && { purpose: 'reschedule_topup', amount: topup.amount };
}

export function setPaymentSettling(state: State, order: Order, isSettling: boolean): void {
  order.isPaymentSettling = isSettling;
  touch(state, order);
}

/** The payment service has charged what was due. */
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
    tell(backend, order, 'order.payment_received_student', 'order.payment_received_coach');
  }
}
