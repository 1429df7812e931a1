import { textOf } from '@/domain/fields';
import { untilAppIsInFront } from '@/platform/appState';
import { initPaymentSheet, presentPaymentSheet } from '@/platform/payment/paymentSdk';

type CardSheetOutcome =
  /** The sheet's claim; whether the order is paid is for the server to say. */
  | { kind: 'submitted' }
  | { kind: 'closed' }
  /** `message` is the payment service's own, and may be empty. */
  | { kind: 'not_opened' | 'failed'; message: string };

/** Lets the user pay an intent by card. Without a label the sheet writes its own on its button. */
export async function presentCardSheet(
  { clientSecret, returnUrl }: { clientSecret: string; returnUrl: string },
  primaryButtonLabel?: string,
): Promise<CardSheetOutcome> {
  // The response that led here may have come while the learner was elsewhere.
  await untilAppIsInFront();
  const prepared = await initPaymentSheet({
    merchantDisplayName: 'Tarnova',
    paymentIntentClientSecret: clientSecret,
    returnURL: returnUrl,
    paymentMethodOrder: ['card'],
    allowsDelayedPaymentMethods: false,
    ...(primaryButtonLabel && { primaryButtonLabel }),
  });
  const { error } = prepared.error ? prepared : await presentPaymentSheet();
  if (!error) return { kind: 'submitted' };
  const message = textOf(error.localizedMessage) || textOf(error.message);
  if (prepared.error) return { kind: 'not_opened', message };
  return error.code === 'Canceled' ? { kind: 'closed' } : { kind: 'failed', message };
}
