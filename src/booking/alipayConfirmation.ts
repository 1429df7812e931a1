import { textOf } from '@/domain/fields';
import type { PaymentSdkResult } from '@/platform/payment/paymentSdkTypes';

/**
 * Users who close Alipay's page may already have paid on it, so only the server knows the outcome.
 */
export function shouldPollAfterAlipayConfirmation({ error }: PaymentSdkResult): boolean {
  return !error || error.code === 'Canceled';
}

export function alipayConfirmationError({ error }: PaymentSdkResult, fallback: string): string {
  return textOf(error?.localizedMessage) || textOf(error?.message) || fallback;
}
