import type { ReactElement } from 'react';

/** The error's code if the card sheet has not opened, or has given no result. */
export const SHEET_LOST = 'Lost';

/** The SDK's result of a step. It does not prove a payment: only the server's status does. */
export interface PaymentSdkResult {
  error?:
    | {
        /** "Canceled" if the user cancelled. */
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
  /** The server for the test sheet in a browser. Without it there are no payments in a browser. */
  testServiceOrigin: string | undefined;
  children: ReactElement;
}
