import { textOf } from '@/domain/fields';
import type { Translate } from '@/i18n/I18nProvider';
import { waitForActiveApp } from '@/platform/appState';
import { initPaymentSheet, presentPaymentSheet } from '@/platform/payment/paymentSdk';
import { SHEET_NOT_OPENED } from '@/platform/payment/paymentSdkTypes';

type CardSheetOutcome =
  /** The sheet reports a payment, but only the server knows whether the order is paid. */
  | { kind: 'submitted' }
  | { kind: 'closed' }
  /** `message` comes from the payment service and may be empty. */
  | { kind: 'not_opened' | 'failed'; message: string };

let failuresToOpen = 0;

/** Returns the text to show after a failed card payment: the given one, or the way on if the sheet no longer opens. */
export function cardFailureText(t: Translate, text: string): string {
  return failuresToOpen > 1 ? t('booking.reopenAppToPay') : text;
}

/** Lets the user pay an intent by card. Without a label, the sheet uses its default button text. */
export async function presentCardSheet(
  { clientSecret, returnUrl }: { clientSecret: string; returnUrl: string },
  primaryButtonLabel?: string,
): Promise<CardSheetOutcome> {
  // The user may have left the app while the request was running.
  await waitForActiveApp();
  const prepared = await initPaymentSheet({
    merchantDisplayName: 'Tarnova',
    paymentIntentClientSecret: clientSecret,
    returnURL: returnUrl,
    paymentMethodOrder: ['card'],
    allowsDelayedPaymentMethods: false,
    ...(primaryButtonLabel && { primaryButtonLabel }),
  });
  const { error } = prepared.error ? prepared : await presentPaymentSheet();
  failuresToOpen = error?.code === SHEET_NOT_OPENED ? failuresToOpen + 1 : 0;
  if (!error) return { kind: 'submitted' };
  const message = textOf(error.localizedMessage) || textOf(error.message);
  if (prepared.error) return { kind: 'not_opened', message };
  return error.code === 'Canceled' ? { kind: 'closed' } : { kind: 'failed', message };
}
