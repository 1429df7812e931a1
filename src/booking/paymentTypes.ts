import { oneOf } from '@/domain/fields';

export const PAYMENT_CHANNELS = ['credit_card', 'alipay'] as const;

export type PaymentChannel = (typeof PAYMENT_CHANNELS)[number];

export function readPaymentChannel(value: unknown): PaymentChannel | undefined {
  return oneOf(PAYMENT_CHANNELS, value);
}

/** Names one return from a payment. */
export interface PaymentReturnLocator {
  orderId?: string | undefined;
  /** The checkout page's session. */
  sessionId?: string | undefined;
  /** What the return claims; only the server knows whether it is so. */
  result?: string | undefined;
}

/** How an order's newest payment stands. A text that is not given is empty. */
export interface PaymentReturnStatus {
  /** Anything but "paid", "failed" and "cancelled" means that it is still open. */
  paymentStatus: string;
  /** "reschedule_topup" for the difference of a new lesson time. */
  paymentPurpose: string;
  orderId: string;
  orderNo: string;
  amount: number | undefined;
  currency: string;
  checkoutAmount: number | undefined;
  checkoutCurrency: string;
  coachName: string;
  resortName: string;
  paymentChannel: PaymentChannel;
}

/** One attempt to pay in the app. */
export interface MobilePaymentIntent {
  clientSecret: string;
  returnUrl: string;
  chargeAmount: number | undefined;
  checkoutCurrency: string;
  /** The server's key for the attempt. */
  operationKey: string;
}

export interface PaymentRetryResult {
  checkoutUrl: string;
}

export interface PaymentCancelResult {
  /** The attempt has not charged, and no longer can. */
  terminal: boolean;
  operationKey: string;
}

/**
 * How far an order has come. It is `confirming` while a charge is under way, and `later` once the
 * coach has answered or the order has ended.
 */
export type OrderStage = 'unpaid' | 'confirming' | 'paid' | 'later';

/** What the success page tells of an order. */
export interface PaidOrderSummary {
  /** Unknown while a payment is being confirmed, and for an order that has moved on. */
  payment: 'paid' | 'not_completed' | 'unknown';
  orderNo: string;
  coachName: string;
  resortName: string;
  amount: number | undefined;
  currency: string;
}
