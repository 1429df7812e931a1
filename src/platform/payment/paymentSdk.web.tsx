// The SDK does not run in a browser. Instead, a test sheet pays at the local backend, and returns the same
// results as the SDK.
import { useEffect } from 'react';

import type {
  PaymentSdkProviderProps,
  PaymentSdkResult,
  PaymentSheetSetup,
} from './paymentSdkTypes';
import { askInTestSheet } from './testPaymentSheet.web';

let serviceOrigin: string | undefined;
let prepared: PaymentSheetSetup | undefined;

const failed = (message: string): PaymentSdkResult => ({ error: { code: 'Failed', message } });
const UNAVAILABLE = failed('Payments cannot be made in this browser.');

function connect(origin: string | undefined): () => void {
  serviceOrigin = origin;
  return () => (serviceOrigin = undefined);
}

export function PaymentSdkProvider({ testServiceOrigin, children }: PaymentSdkProviderProps) {
  useEffect(() => connect(testServiceOrigin), [testServiceOrigin]);
  return children;
}

async function pay(clientSecret: string, title: string, payLabel = 'Pay') {
  if (!serviceOrigin) return UNAVAILABLE;
  const url = new URL(`/test-payments/intents/${encodeURIComponent(clientSecret)}`, serviceOrigin);
  try {
    const intent = await fetch(url);
    if (!intent.ok) return failed('This payment can no longer be made.');
    const { amount } = (await intent.json()) as { amount: string };
    const choice = await askInTestSheet({ title, amount, payLabel });
    if (choice === 'cancel') {
      return { error: { code: 'Canceled', message: 'The payment has been cancelled.' } };
    }
    if (choice === 'decline') return failed('The payment was declined.');
    const charge = await fetch(url, { method: 'POST' });
    return charge.ok ? {} : failed('This payment can no longer be made.');
  } catch {
    return failed('The payment service could not be reached.');
  }
}

export async function initPaymentSheet(setup: PaymentSheetSetup): Promise<PaymentSdkResult> {
  prepared = setup;
  return serviceOrigin ? {} : UNAVAILABLE;
}

export async function presentPaymentSheet(): Promise<PaymentSdkResult> {
  if (!prepared) return failed('The payment sheet has not been set up.');
  return pay(prepared.paymentIntentClientSecret, 'Test card payment', prepared.primaryButtonLabel);
}

export function confirmAlipayPayment(clientSecret: string): Promise<PaymentSdkResult> {
  return pay(clientSecret, 'Test Alipay payment');
}

export function handleURLCallback(_url: string): Promise<boolean> {
  return Promise.resolve(false);
}
