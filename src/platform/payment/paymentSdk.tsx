// Only this module may import the SDK, because it breaks any browser bundle that contains it. The
// imports name its modules, because its index would run all others at every start.
import { StripeProvider } from '@stripe/stripe-react-native/lib/module/components/StripeProvider';
import * as sdk from '@stripe/stripe-react-native/lib/module/functions';

import { openAbove, waitForActiveApp } from '../appState';
import {
  type PaymentSdkProviderProps,
  type PaymentSdkResult,
  type PaymentSheetSetup,
  SHEET_NOT_OPENED,
} from './paymentSdkTypes';

export function PaymentSdkProvider({
  publishableKey,
  urlScheme,
  children,
}: PaymentSdkProviderProps) {
  // `setReturnUrlSchemeOnAndroid` stays off, because the Android SDK cannot receive links through
  // the app and needs its own link back from Alipay.
  return (
    <StripeProvider publishableKey={publishableKey} urlScheme={urlScheme}>
      {children}
    </StripeProvider>
  );
}

export function initPaymentSheet(setup: PaymentSheetSetup): Promise<PaymentSdkResult> {
  return sdk.initPaymentSheet(setup);
}

/**
 * The app is in the background while the sheet is open, and may still be there when this resolves.
 * Until the process ends, the SDK keeps the sheet of the app's first window, which can no longer open
 * once Android has made the window anew.
 */
export async function presentPaymentSheet(): Promise<PaymentSdkResult> {
  const { result, hasOpened } = await openAbove(() => sdk.presentPaymentSheet());
  if (!result.error || hasOpened) return result;
  return { error: { ...result.error, code: SHEET_NOT_OPENED } };
}

/**
 * Opens Alipay, and resolves when the user returns. Waits for the foreground first: from the
 * background, Android opens nothing, which looks as if the user had closed Alipay.
 */
export async function confirmAlipayPayment(clientSecret: string): Promise<PaymentSdkResult> {
  await waitForActiveApp();
  return sdk.confirmPayment(clientSecret, { paymentMethodType: 'Alipay' });
}

/** Returns whether the link belongs to the SDK. */
export function handleURLCallback(url: string): Promise<boolean> {
  return sdk.handleURLCallback(url);
}
