import type { ReactElement } from 'react';

/** What the SDK says of a step. Its word on a payment is a claim: only the server knows. */
export interface PaymentSdkResult {
  error?:
    | {
        /** "Canceled" when the user left. */
        code: string;
        message?: string | undefined;
        localizedMessage?: string | undefined;
      }
    | undefined;
}

export interface PaymentSheetSetup {
  merchantDisplayName: string;
  paymentIntentClientSecret: string;
  returnURL: string;
  paymentMethodOrder: string[];
  allowsDelayedPaymentMethods: boolean;
  primaryButtonLabel?: string;
}

export interface PaymentSdkProviderProps {
  publishableKey: string;
  urlScheme: string;
  /** Where a browser's test sheet reports to; without it a browser takes no payments. */
  testServiceOrigin: string | undefined;
  children: ReactElement;
}
