// The ways to pay an order, each up to the point where only the server knows the outcome.
import { formatMoney } from '@/i18n/formatMoney';
import { waitForActiveApp } from '@/platform/appState';
import { openUrl } from '@/platform/openUrl';
import { confirmAlipayPayment } from '@/platform/payment/paymentSdk';
import type { ApiFailure } from '@/runtime/network/apiClient';
import { recordChanges } from '@/runtime/recordChanges';

import { shouldPollAfterAlipayConfirmation } from './alipayConfirmation';
import { presentCardSheet } from './cardSheet';
import { rememberingPayment } from './interruptedPayment';
import {
  cancelMobilePaymentIntent,
  createAlipayMobileIntent,
  createCardMobileIntent,
  retryOrderPayment,
} from './paymentApi';
import type { PaymentChannel } from './paymentTypes';

/** "submitted" only means that the server must be asked for the result. */
export type AttemptOutcome = 'submitted' | 'closed' | 'failed';

/**
 * The SDK can report a failure after a charge. The next attempt is then refused with one of these.
 */
const ALREADY_CHARGED = [
  'PAYMENT_CONFIRMING',
  'ORDER_ALREADY_PAID',
  'PAYMENT_NOT_SAFE_TO_SWITCH_CHANNEL',
];

const outcomeOfRefusal = ({ error }: ApiFailure): AttemptOutcome =>
  ALREADY_CHARGED.includes(error) ? 'submitted' : 'failed';

/**
 * Treats a key that cannot be stored, or an address that cannot be opened, as a failed payment.
 * Orders are reloaded after every attempt, because one that reports a failure may have charged.
 */
const attemptOf = (orderId: string, attempt: () => Promise<AttemptOutcome>) =>
  rememberingPayment(orderId, attempt)
    .catch((): AttemptOutcome => 'failed')
    .finally(() => recordChanges.notify('orders'));

/** The button of the card sheet shows the label and the amount to be charged. */
export function payByCard(orderId: string, label: string, locale: string) {
  return attemptOf(orderId, async () => {
    const intent = await createCardMobileIntent(orderId);
    if (!intent.ok) return outcomeOfRefusal(intent);
    const { chargeAmount, checkoutCurrency } = intent.data;
    const sheet = await presentCardSheet(
      intent.data,
      chargeAmount !== undefined && checkoutCurrency
        ? `${label} · ${formatMoney(chargeAmount, checkoutCurrency, locale)}`
        : label,
    );
    if (sheet.kind !== 'closed') return sheet.kind === 'submitted' ? 'submitted' : 'failed';
    await waitForActiveApp();
    await cancelMobilePaymentIntent(orderId);
    return 'closed';
  });
}

export function payByAlipay(orderId: string) {
  return attemptOf(orderId, async () => {
    const intent = await createAlipayMobileIntent(orderId);
    if (!intent.ok) return outcomeOfRefusal(intent);
    const confirmation = await confirmAlipayPayment(intent.data.clientSecret);
    return shouldPollAfterAlipayConfirmation(confirmation) ? 'submitted' : 'failed';
  });
}

/**
 * Opens a new checkout page. Returns "submitted" once it is open, or when nothing is left to pay.
 */
export function payOnCheckoutPage(orderId: string, paymentChannel: PaymentChannel, locale: string) {
  return attemptOf(orderId, async () => {
    const page = await retryOrderPayment({ orderId, paymentChannel, locale });
    if (!page.ok) return outcomeOfRefusal(page);
    if (!page.data.checkoutUrl) return 'failed';
    await openUrl(page.data.checkoutUrl);
    return 'submitted';
  });
}

/** Opens the checkout page only when the Alipay attempt can no longer charge. */
export function leaveAlipayForCheckoutPage(orderId: string, locale: string) {
  return attemptOf(orderId, async () => {
    const cancel = await cancelMobilePaymentIntent(orderId);
    if (!cancel.ok || !cancel.data.terminal) return 'submitted';
    return payOnCheckoutPage(orderId, 'alipay', locale);
  });
}
