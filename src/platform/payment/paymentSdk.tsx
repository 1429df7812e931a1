// The only module that may import the SDK: wherever a browser's bundle reaches it, that breaks.
import * as sdk from '@stripe/stripe-react-native';

import type {
  PaymentSdkProviderProps,
  PaymentSdkResult,
  PaymentSheetSetup,
} from './paymentSdkTypes';

export function PaymentSdkProvider({
  publishableKey,
  urlScheme,
  children,
}: PaymentSdkProviderProps) {
  // Android's SDK takes no links from the app, so it must keep its own way back from Alipay:
  // `setReturnUrlSchemeOnAndroid` stays off.
  return (
    <sdk.StripeProvider publishableKey={publishableKey} urlScheme={urlScheme}>
      {children}
    </sdk.StripeProvider>
  );
}

export function initPaymentSheet(setup: PaymentSheetSetup): Promise<PaymentSdkResult> {
  return sdk.initPaymentSheet(setup);
}

/** The app is in the background while the sheet shows, and may still be when this answers. */
export function presentPaymentSheet(): Promise<PaymentSdkResult> {
  return sdk.presentPaymentSheet();
}

/** Leads to Alipay and answers on the way back. */
export function confirmAlipayPayment(clientSecret: string): Promise<PaymentSdkResult> {
  return sdk.confirmPayment(clientSecret, { paymentMethodType: 'Alipay' });
}

/** Tells whether the link was the SDK's own. */
export function handleURLCallback(url: string): Promise<boolean> {
  return sdk.handleURLCallback(url);
}
