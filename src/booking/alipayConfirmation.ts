import type { PaymentSdkResult } from '@/platform/payment/paymentSdkTypes';

/**
 * Users who close Alipay's page may already have paid on it, so only the server knows the outcome.
 */
export function shouldPollAfterAlipayConfirmation({ error }: PaymentSdkResult): boolean {
  return !error || error.code === 'Canceled';
}
