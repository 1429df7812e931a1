// Android may end the app while a card sheet or Alipay covers it.
import { keyValueStore } from '@/platform/keyValueStore';
import { currentSession } from '@/runtime/backend/currentSession';

import { openPaymentReturn } from './bookingMoves';
import { readStoredFields } from './storedOperations';

const STORAGE_KEY = 'tarnova/payment-in-front/v1';

async function remember(orderId: string): Promise<void> {
  const ownerId = (await currentSession())?.user.id;
  await keyValueStore.setItem(STORAGE_KEY, JSON.stringify({ ownerId, orderId }));
}

const forget = () => keyValueStore.removeItem(STORAGE_KEY).catch(() => undefined);

/** Remembers the order on the device until the payment returns to the app. */
export async function rememberingPayment<Result>(
  orderId: string,
  pay: () => Promise<Result>,
): Promise<Result> {
  // Storing the order only helps to find the payment again, so a failure must not prevent paying.
  await remember(orderId).catch(() => undefined);
  return pay().finally(forget);
}

/** Runs when the app starts. Opens the result of a payment during which the app was ended. */
export async function returnToInterruptedPayment(userId: string): Promise<void> {
  const { ownerId, orderId } = (await readStoredFields(STORAGE_KEY)) ?? {};
  if (ownerId !== userId || typeof orderId !== 'string') return;
  await forget();
  openPaymentReturn(orderId, 'pending');
}
