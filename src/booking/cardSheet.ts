import type { Translate } from '@/i18n/I18nProvider';
import { waitForActiveApp } from '@/platform/appState';
import { initPaymentSheet, presentPaymentSheet } from '@/platform/payment/paymentSdk';
import { SHEET_LOST } from '@/platform/payment/paymentSdkTypes';

let lostSheets = 0;

/** Returns the text to show after a failed card payment: the given one, or the way on if the sheet no longer works. */
export function cardFailureText(t: Translate, text: string): string {
  return lostSheets > 1 ? t('booking.reopenAppToPay') : text;
}

/**
 * Lets the user pay an intent by card. Without a label, the sheet uses its default button text. Only the
 * server knows whether the order is paid, whatever the outcome.
 */
export async function presentCardSheet(
  { clientSecret, returnUrl }: { clientSecret: string; returnUrl: string },
  primaryButtonLabel?: string,
): Promise<'submitted' | 'closed' | 'failed'> {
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
  lostSheets = error?.code === SHEET_LOST ? lostSheets + 1 : 0;
  if (!error) return 'submitted';
  return error.code === 'Canceled' ? 'closed' : 'failed';
}
