// At most one attempt of an order can be charged at any time, so that nobody pays twice.
import { randomUUID } from 'node:crypto';

import type { Backend } from '../backendContext';
import { refusal } from '../core/Refusal';
import type { State } from '../core/State';
import type { Order, PaymentChannel } from '../data/orders';
import {
  cancelledKeys,
  isBeingCharged,
  type PaymentAttempt,
  paymentAttempts,
  paymentService,
} from '../data/paymentAttempts';
import { amountDue, notePaymentSettling, takePayment } from './orders/payments';

export const attemptsOf = (state: State, order: Order): PaymentAttempt[] =>
  paymentAttempts(state).filter((attempt) => attempt.order === order);

export const hasBeenCharged = (order: Order, purpose: PaymentAttempt['purpose']): boolean =>
  order.charges.some((charge) => charge.purpose === purpose);

function closeOpenAttempts(state: State, order: Order): void {
  for (const attempt of attemptsOf(state, order)) {
    if (attempt.status === 'open') attempt.status = 'cancelled';
  }
}

/**
 * Returns the amount due for this purpose, or ends the request with the reason why nothing can be
 * paid.
 */
function requirePayable(state: State, order: Order, purpose: PaymentAttempt['purpose']) {
  if (isBeingCharged(state, order)) throw refusal(409, 'PAYMENT_CONFIRMING');
  if (hasBeenCharged(order, purpose)) throw refusal(409, 'ORDER_ALREADY_PAID');
  const due = amountDue(order);
  if (due?.purpose !== purpose) throw refusal(409, 'ORDER_STATUS_INVALID');
  return due;
}

interface AttemptRequest {
  purpose: PaymentAttempt['purpose'];
  channel: PaymentChannel;
  place: 'app' | 'checkoutPage';
  key?: string | undefined;
}

/** Returns the attempt with this key, or creates one and closes any other open attempt. */
export function openAttempt(state: State, order: Order, request: AttemptRequest): PaymentAttempt {
  const { channel, place, key = randomUUID() } = request;
  const due = requirePayable(state, order, request.purpose);
  const { takes } = paymentService(state);
  if (takes === 'nothing' || (takes === 'checkoutOnly' && place === 'app')) {
    throw refusal(503, 'PAYMENTS_UNAVAILABLE');
  }
  const known = attemptsOf(state, order).find((attempt) => attempt.key === key);
  if (cancelledKeys(state).has(`${order.id} ${key}`) || (known && known.status !== 'open')) {
    throw refusal(409, 'PAYMENT_ATTEMPT_TERMINAL');
  }
  if (known && known.channel !== channel) throw refusal(409, 'PAYMENT_STATE_CONFLICT');
  if (known) return known;

  closeOpenAttempts(state, order);
  const secret = `${place === 'app' ? 'pi' : 'cs'}_test_${randomUUID()}`;
  const attempt: PaymentAttempt = { ...due, order, channel, key, secret, status: 'open' };
  paymentAttempts(state).push(attempt);
  return attempt;
}

/**
 * Closes the attempt with this key, or without a key any open one. Returns whether it is certain
 * that the order has not been charged and will not be.
 */
export function cancelAttempt(state: State, order: Order, key: string): boolean {
  if (isBeingCharged(state, order) || hasBeenCharged(order, 'order')) return false;
  const known = attemptsOf(state, order).find((attempt) => attempt.key === key);
  if (!key || known?.status === 'open') closeOpenAttempts(state, order);
  else if (!known) cancelledKeys(state).add(`${order.id} ${key}`);
  return true;
}

/**
 * Charges an open attempt at the payment service. There is no such function for a declined card or a
 * closed sheet: the attempt then stays open for another try, and nobody tells the server.
 */
export function charge(backend: Backend, attempt: PaymentAttempt): void {
  const { state } = backend;
  const { tellsAfterMs, settlesAfterMs } = paymentService(state);
  attempt.status = 'settling';
  attempt.toldAt = state.now() + tellsAfterMs;
  attempt.settlesAt = state.now() + Math.max(tellsAfterMs, settlesAfterMs);
  receiveMessages(backend);
}

/** Applies what the payment service has told the server about charges. */
export function receiveMessages(backend: Backend): void {
  const { state } = backend;
  for (const attempt of paymentAttempts(state)) {
    const { status, toldAt = Infinity, settlesAt = Infinity, order, channel } = attempt;
    if (status !== 'settling' || toldAt > state.now()) continue;
    if (settlesAt > state.now()) {
      notePaymentSettling(state, order);
      continue;
    }
    attempt.status = 'paid';
    state.asOf(settlesAt, () => takePayment(backend, order, channel));
  }
}

/**
 * Closes attempts for which nothing is due any more, because the order expired or the top-up was
 * cancelled.
 */
export function closeNeedlessAttempts({ state }: Backend): void {
  for (const attempt of paymentAttempts(state)) {
    if (attempt.status === 'open' && amountDue(attempt.order)?.purpose !== attempt.purpose) {
      attempt.status = 'cancelled';
    }
  }
}
