// Each way to pay an order, from the first request to the point where only the server knows more.
import { formatMoney } from '@/i18n/formatMoney';
import { untilAppIsInFront } from '@/platform/appState';
import { openUrl } from '@/platform/openUrl';
import { confirmAlipayPayment } from '@/platform/payment/paymentSdk';
import { recordChanges } from '@/runtime/recordChanges';

import { shouldPollAfterAlipayConfirmation } from './alipayConfirmation';
import type { BookingFailure } from './bookingApi';
import { presentCardSheet } from './cardSheet';
import { rememberingPayment } from './interruptedPayment';
import {
  cancelMobilePaymentIntent,
  createAlipayMobileIntent,
  createCardMobileIntent,
  retryOrderPayment,
} from './paymentService';
import type { PaymentChannel } from './paymentTypes';

/** "submitted" is no more than a reason to ask the server. */
export type AttemptOutcome = 'submitted' | 'closed' | 'failed';

/** The SDK can report a failure after a charge; the next try is then refused with one of these. */
const ALREADY_CHARGED = [
  'PAYMENT_CONFIRMING',
  'ORDER_ALREADY_PAID',
  'PAYMENT_NOT_SAFE_TO_SWITCH_CHANNEL',
];

const outcomeOfRefusal = ({ error }: BookingFailure): AttemptOutcome =>
  ALREADY_CHARGED.includes(error) ? 'submitted' : 'failed';

/**
 * A key that the device cannot store, or an address that it cannot open, is a failure like any. What
 * became of the order is asked after each: a payment that is said to have failed may have charged.
 */
const attemptOf = (orderId: string, attempt: () => Promise<AttemptOutcome>) =>
  rememberingPayment(orderId, attempt)
    .catch((): AttemptOutcome => 'failed')
    .finally(() => recordChanges.tell('orders'));

/** The sheet's button reads the label and the amount that will be charged. */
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
    await untilAppIsInFront();
    await cancelMobilePaymentIntent(orderId);
    return 'closed';
  });
}

export function payByAlipay(orderId: string) {
  return attemptOf(orderId, async () => {
    const intent = await createAlipayMobileIntent(orderId);
    if (!intent.ok) return outcomeOfRefusal(intent);
    await untilAppIsInFront();
    const confirmation = await confirmAlipayPayment(intent.data.clientSecret);
    return shouldPollAfterAlipayConfirmation(confirmation) ? 'submitted' : 'failed';
  });
}

/** Opens a new checkout page; "submitted" once it is open, and where nothing is left to pay. */
export function payOnCheckoutPage(orderId: string, paymentChannel: PaymentChannel, locale: string) {
  return attemptOf(orderId, async () => {
    const page = await retryOrderPayment({ orderId, paymentChannel, locale });
    if (!page.ok) return outcomeOfRefusal(page);
    if (!page.data.checkoutUrl) return 'failed';
    await openUrl(page.data.checkoutUrl);
    return 'submitted';
  });
}

/** Goes on to the checkout page only once the Alipay attempt is known to be unable to charge. */
export function leaveAlipayForCheckoutPage(orderId: string, locale: string) {
  return attemptOf(orderId, async () => {
    const cancel = await cancelMobilePaymentIntent(orderId);
    if (!cancel.ok || !cancel.data.terminal) return 'submitted';
    return payOnCheckoutPage(orderId, 'alipay', locale);
  });
}
