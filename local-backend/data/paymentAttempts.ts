import { SECOND_MS } from '../../src/domain/durations';
import { records, type State } from '../core/State';
import type { Charge, Order } from './orders';

/** One attempt to pay for an order. Only `rules/paymentAttempts.ts` may change it. */
export interface PaymentAttempt extends Omit<Charge, 'at'> {
  order: Order;
  /** The idempotency key that the app sent. */
  key: string;
  /**
   * The identifier with which the attempt is paid: the payment SDK's client secret, or the session
   * of the checkout page.
   */
  secret: string;
  /** As the payment service knows it. It tells the server of a payment only some time later. */
  status: 'open' | 'settling' | 'paid' | 'cancelled';
  toldAt?: number;
  settlesAt?: number;
}

/** All attempts, oldest first. */
export const paymentAttempts = records<PaymentAttempt[]>(() => []);

/**
 * Asks the payment service, which knows of a charge before the server does. Meanwhile the order must
 * neither end nor be paid again.
 */
export const isBeingCharged = (state: State, order: Order): boolean =>
  paymentAttempts(state).some(
    (attempt) => attempt.order === order && attempt.status === 'settling',
  );

/**
 * Keys that were cancelled before they were used. The request to pay with such a key may still
 * arrive, and must then be refused.
 */
export const cancelledKeys = records(() => new Set<string>());

export interface PaymentServiceSettings {
  takes: 'everything' | 'checkoutOnly' | 'nothing';
  /** The time between the payer's confirmation and the message that tells the server about it. */
  tellsAfterMs: number;
  /** The time between the payer's confirmation and the charge. */
  settlesAfterMs: number;
}

export const paymentService = records<PaymentServiceSettings>(() => ({
  takes: 'everything',
  tellsAfterMs: SECOND_MS,
  settlesAfterMs: 0,
}));
