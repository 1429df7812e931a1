import { records } from '../core/State';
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
  status: 'open' | 'settling' | 'paid' | 'failed' | 'cancelled';
  settlesAt?: number;
}

/** All attempts, oldest first. */
export const paymentAttempts = records<PaymentAttempt[]>(() => []);

/**
 * Keys that were cancelled before they were used. The request to pay with such a key may still
 * arrive, and must then be refused.
 */
export const cancelledKeys = records(() => new Set<string>());

export interface PaymentServiceSettings {
  takes: 'everything' | 'checkoutOnly' | 'nothing';
  /** The time between the payer's confirmation and the charge. */
  settlesAfterMs: number;
}

export const paymentService = records<PaymentServiceSettings>(() => ({
  takes: 'everything',
  settlesAfterMs: 0,
}));
