import {
  alipayConfirmationError,
  shouldPollAfterAlipayConfirmation,
} from '@/booking/alipayConfirmation';
import { cardFailureText, presentCardSheet } from '@/booking/cardSheet';
import { createAlipayMobileIntent, createCardMobileIntent } from '@/booking/paymentApi';
import type { PaymentChannel } from '@/booking/paymentTypes';
import type { Translate } from '@/i18n/I18nProvider';
import { confirmAlipayPayment } from '@/platform/payment/paymentSdk';

import { makeOrderCopy } from '../../orderCopy';
import { createTopupIntent } from '../../ordersApi';

/**
 * `submitted` means that no error is known. Only the server knows whether the order has been paid.
 */
export type PaymentOutcome = { kind: 'submitted' | 'closed' } | { kind: 'failed'; text: string };

export type Payment = (
  orderId: string,
  channel: PaymentChannel,
  t: Translate,
) => Promise<PaymentOutcome>;

type Intent = Parameters<typeof presentCardSheet>[0];

const SUBMITTED = { kind: 'submitted' } as const;
const failed = (text: string) => ({ kind: 'failed', text }) as const;

async function byAlipay({ clientSecret }: Intent, t: Translate): Promise<PaymentOutcome> {
  const result = await confirmAlipayPayment(clientSecret);
  // Users may have paid in Alipay even if it reports that they cancelled.
  if (shouldPollAfterAlipayConfirmation(result)) return SUBMITTED;
  return failed(alipayConfirmationError(result, t('orders.pay.alipayPaymentFailedMsg')));
}

/** `refusalText` replaces the payment service's message when a card is declined. */
async function byCard(intent: Intent, t: Translate, refusalText?: string): Promise<PaymentOutcome> {
  const outcome = await presentCardSheet(intent);
  if (outcome.kind === 'submitted') return SUBMITTED;
  if (outcome.kind === 'closed') return outcome;
  const text = (outcome.kind === 'failed' && refusalText) || outcome.message;
  return failed(cardFailureText(t, text || t('orders.errors.generic')));
}

export const payOrder: Payment = async (orderId, channel, t) => {
  const isAlipay = channel === 'alipay';
  const intent = await (isAlipay ? createAlipayMobileIntent : createCardMobileIntent)(orderId);
  if (!intent.ok) return failed(makeOrderCopy(t).err(intent.error));
  return isAlipay ? byAlipay(intent.data, t) : byCard(intent.data, t, t('orders.pay.cardFailed'));
};

export const payTopup: Payment = async (orderId, channel, t) => {
  const intent = await createTopupIntent(orderId, channel);
  if (!intent.ok) return failed(makeOrderCopy(t).err(intent.error));
  const { state, clientSecret } = intent.data;
  if (state === 'paid' || state === 'confirming') return SUBMITTED;
  if (!clientSecret) return failed(t('orders.errors.generic'));
  return channel === 'alipay' ? byAlipay(intent.data, t) : byCard(intent.data, t);
};
