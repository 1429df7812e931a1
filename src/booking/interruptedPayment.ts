// Android may end the app while a card sheet or Alipay covers it.
import { fieldsOf, textOf } from '@/domain/fields';
import { currentSession } from '@/runtime/backend/currentSession';
import { StoredRecord } from '@/runtime/storage/StoredRecord';

import { openOrder, openPaymentReturn } from './bookingMoves';
import { fetchOrderStage } from './paymentApi';

const paymentInFront = new StoredRecord({
  name: 'tarnova/payment-in-front/v1',
  read(stored) {
    const { ownerId, orderId } = fieldsOf(stored);
    return { ownerId: textOf(ownerId) || undefined, orderId: textOf(orderId) };
  },
});

/** Remembers the order on the device until the payment returns to the app. */
export async function rememberingPayment<Result>(
  orderId: string,
  pay: () => Promise<Result>,
): Promise<Result> {
  // Storing the order only helps to find the payment again, so a failure must not prevent paying.
  const session = await currentSession().catch(() => null);
  await paymentInFront.write({ ownerId: session?.user.id, orderId });
  return pay().finally(() => paymentInFront.remove());
}

/**
 * Runs when the app starts. Returns to a payment during which the app was ended: to its result, or to
 * the order if nothing may have been charged.
 */
export async function returnToInterruptedPayment(userId: string): Promise<void> {
  const { ownerId, orderId } = (await paymentInFront.read()) ?? {};
  if (ownerId !== userId || !orderId) return;
  const stage = await fetchOrderStage(orderId);
  await paymentInFront.remove();
  const isCharged = stage.ok && (stage.data === 'paid' || stage.data === 'confirming');
  if (isCharged) openPaymentReturn(orderId, 'pending');
  else openOrder(orderId);
}
