// Creating or cancelling an intent throws when the device cannot store or remove its key.
import { textOf } from '@/domain/fields';
import type { MobileFetchOptions } from '@/runtime/network/requestPolicy';
import { queryOf } from '@/runtime/network/webUrls';

import {
  asSignedInUser,
  type BookingApiResult,
  callBookingApi,
  callOrderChange,
  post,
} from './bookingApi';
import {
  adoptPaymentOperationKey,
  clearPaymentOperationKeyAfterTerminal,
  getOrCreatePaymentOperationKey,
  readPaymentOperation,
} from './paymentOperationStore';
import {
  readCancelResult,
  readIntent,
  readOrderStage,
  readOrderSummary,
  readReturnStatus,
} from './paymentRecords';
import type {
  MobilePaymentIntent,
  PaymentChannel,
  PaymentRetryResult,
  PaymentReturnLocator,
} from './paymentTypes';

/**
 * Payments depend on these responses, so earlier failures of the API must not block the request.
 */
export const URGENT_READ: MobileFetchOptions = { circuitBreaker: 'caller_managed' };

/** The poller does its own retries, and tries even when the device believes that it is offline. */
const RETURN_STATUS_POLICY: MobileFetchOptions = {
  foregroundRequired: true,
  allowOfflineProbe: true,
  circuitBreaker: 'caller_managed',
  maxRetries: 0,
  attemptTimeoutMs: 5_000,
  totalDeadlineMs: 15_000,
};

const INTENT_CALLS = { credit_card: 'card-intent', alipay: 'alipay-intent' };

const orderPath = (orderId: string) => `orders/${encodeURIComponent(orderId)}`;

const postWithKey = (operationKey: string | undefined) =>
  post({ operationKey }, operationKey ? { headers: { 'Idempotency-Key': operationKey } } : {});

export function fetchPaymentReturnStatus({ sessionId, orderId, result }: PaymentReturnLocator) {
  const query = queryOf({ session_id: sessionId, order_id: orderId, result });
  return asSignedInUser(
    () =>
      callBookingApi(readReturnStatus, `payment/return-status?${query}`, {}, RETURN_STATUS_POLICY),
    RETURN_STATUS_POLICY,
  );
}

export function fetchMobileOrder(orderId: string) {
  return asSignedInUser(() => callBookingApi(readOrderSummary, orderPath(orderId)));
}

export function fetchOrderStage(orderId: string) {
  return asSignedInUser(() => callBookingApi(readOrderStage, orderPath(orderId), {}, URGENT_READ));
}

/** Requests a new checkout page. */
export function retryOrderPayment({
  orderId,
  ...choice
}: {
  orderId: string;
  paymentChannel: PaymentChannel;
  locale: string;
}) {
  return asSignedInUser(() =>
    callOrderChange<PaymentRetryResult>(
      ({ checkoutUrl }) => ({ checkoutUrl: textOf(checkoutUrl) }),
      `${orderPath(orderId)}/payment-retry`,
      post(choice),
    ),
  );
}

async function cancelAttempt(userId: string, orderId: string, key: string | undefined) {
  const path = `${orderPath(orderId)}/payment-cancel`;
  const result = await callOrderChange(readCancelResult, path, postWithKey(key));
  if (result.ok && result.data.terminal) {
    await clearPaymentOperationKeyAfterTerminal(userId, orderId, result.data.operationKey || key);
  }
  return result;
}

export function cancelMobilePaymentIntent(orderId: string) {
  return asSignedInUser(async (userId) => {
    const stored = await readPaymentOperation(userId, orderId);
    return cancelAttempt(userId, orderId, stored?.operationKey);
  });
}

async function createIntent(
  userId: string,
  orderId: string,
  channel: PaymentChannel,
): Promise<BookingApiResult<MobilePaymentIntent>> {
  // An attempt on the other channel could still charge, so it must be over before this one starts.
  const stored = await readPaymentOperation(userId, orderId);
  if (stored?.channel && stored.channel !== channel) {
    const cancel = await cancelAttempt(userId, orderId, stored.operationKey);
    if (!cancel.ok) return cancel;
    if (!cancel.data.terminal) {
      return { ok: false, error: 'PAYMENT_NOT_SAFE_TO_SWITCH_CHANNEL', status: 409 };
    }
  }

  const takeKey = () => getOrCreatePaymentOperationKey(userId, orderId, channel);
  const ask = (key: string) =>
    callOrderChange(readIntent, `${orderPath(orderId)}/${INTENT_CALLS[channel]}`, postWithKey(key));

  const key = await takeKey();
  let result = await ask(key);
  if (!result.ok && result.error === 'PAYMENT_ATTEMPT_TERMINAL') {
    await clearPaymentOperationKeyAfterTerminal(userId, orderId, key);
    result = await ask(await takeKey());
  }
  if (result.ok) await adoptPaymentOperationKey(userId, orderId, result.data.operationKey, channel);
  return result;
}

/** Returns the order's open card attempt, or creates one. */
export function createCardMobileIntent(orderId: string) {
  return asSignedInUser((userId) => createIntent(userId, orderId, 'credit_card'));
}

/** Returns the order's open Alipay attempt, or creates one. */
export function createAlipayMobileIntent(orderId: string) {
  return asSignedInUser((userId) => createIntent(userId, orderId, 'alipay'));
}
