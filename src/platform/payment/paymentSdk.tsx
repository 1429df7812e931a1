// Only this module may import the SDK, because it breaks any browser bundle that contains it. The
// imports name its modules, because its index would run all others at every start.
import { StripeProvider } from '@stripe/stripe-react-native/lib/module/components/StripeProvider';
import * as sdk from '@stripe/stripe-react-native/lib/module/functions';
import type { AppStateStatus } from 'react-native';

import { currentAppState, openAbove, subscribeAppState, waitForActiveApp } from '../appState';
import {
  type PaymentSdkProviderProps,
  type PaymentSdkResult,
  type PaymentSheetSetup,
  SHEET_LOST,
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

const LOST = { error: { code: SHEET_LOST, message: 'The card sheet has given no result.' } };
const LOST_AFTER_MS = 5_000;

/** Resolves once the app has been in front for a while. Android delivers each result before that. */
function presentedInVain() {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let end = () => {};
  const result = new Promise<PaymentSdkResult>((resolve) => {
    const watch = (state: AppStateStatus) => {
      clearTimeout(timer);
      if (state === 'active') timer = setTimeout(() => resolve(LOST), LOST_AFTER_MS);
    };
    const unsubscribe = subscribeAppState(watch);
    watch(currentAppState());
    end = () => {
      unsubscribe();
      clearTimeout(timer);
    };
  });
  return { result, end };
}

/**
 * The app is in the background while the sheet is open, and may still be there when this resolves.
 * Until the process ends, the SDK keeps the sheet of the app's first window. Once Android has made the
 * window anew, that sheet does not open, or its result gets lost.
 */
export async function presentPaymentSheet(): Promise<PaymentSdkResult> {
  const vain = presentedInVain();
  const { result, hasOpened } = await openAbove(() =>
    Promise.race([sdk.presentPaymentSheet(), vain.result]),
  ).finally(vain.end);
  if (!result.error || hasOpened) return result;
  return { error: { ...result.error, code: SHEET_LOST } };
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
