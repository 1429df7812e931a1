import { records } from '../core/state';
import type { Charge, Order } from './orders';

/** One try to pay what an order is due. Only `rules/paymentAttempts.ts` changes one. */
export interface PaymentAttempt extends Omit<Charge, 'at'> {
  order: Order;
  /** The key under which the app asked for it. */
  key: string;
  /** What it is paid with: the SDK's client secret, or the checkout page's session. */
  secret: string;
  status: 'open' | 'settling' | 'paid' | 'failed' | 'cancelled';
  settlesAt?: number;
}

/** The oldest first. */
export const paymentAttempts = records<PaymentAttempt[]>(() => []);

/** Keys that were cancelled before they were ever used: their intent may still be on its way. */
export const forestalledKeys = records(() => new Set<string>());

export interface PaymentServiceSettings {
  takes: 'everything' | 'checkoutOnly' | 'nothing';
  /** From a payer's "yes" to the charge. */
  settlesAfterMs: number;
}

export const paymentService = records<PaymentServiceSettings>(() => ({
  takes: 'everything',
  settlesAfterMs: 0,
}));
