import { textOf } from '@/domain/fields';
import type { PaymentSdkResult } from '@/platform/payment/paymentSdkTypes';

/** Somebody who leaves Alipay's page may have paid on it all the same: only the server knows. */
export function shouldPollAfterAlipayConfirmation({ error }: PaymentSdkResult): boolean {
  return !error || error.code === 'Canceled';
}

export function alipayConfirmationError({ error }: PaymentSdkResult, fallback: string): string {
  return textOf(error?.localizedMessage) || textOf(error?.message) || fallback;
}
