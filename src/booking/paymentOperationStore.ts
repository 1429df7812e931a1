// Stores the idempotency key of an order's payment attempt on the device until the attempt is over.
import { keyValueStore } from '@/platform/keyValueStore';
import { randomUuid } from '@/platform/randomUuid';

import { type PaymentChannel, readPaymentChannel } from './paymentTypes';
import { createdAtOf, readStoredFields, sharedWhileRunning } from './storedOperations';

interface PaymentOperation {
  operationKey: string;
  createdAt: string;
  channel: PaymentChannel | undefined;
}

const SHORTEST_KEY = 8;

const storageKeyOf = (userId: string, orderId: string) =>
  `tarnova/payment-operation/v1/${userId}/${orderId}/original`;

const share = sharedWhileRunning<string>();

export async function readPaymentOperation(
  userId: string,
  orderId: string,
): Promise<PaymentOperation | undefined> {
  const stored = (await readStoredFields(storageKeyOf(userId, orderId))) ?? {};
  const { operationKey, channel } = stored;
  if (typeof operationKey !== 'string' || operationKey.length < SHORTEST_KEY) return undefined;
  return { operationKey, createdAt: createdAtOf(stored), channel: readPaymentChannel(channel) };
}

/** Replaces the stored key. An empty key changes nothing. */
export async function adoptPaymentOperationKey(
  userId: string,
  orderId: string,
  operationKey: string,
  channel: PaymentChannel,
): Promise<void> {
  if (!operationKey) return;
  const operation = { operationKey, createdAt: new Date().toISOString(), channel };
  await keyValueStore.setItem(storageKeyOf(userId, orderId), JSON.stringify(operation));
}

/**
 * Returns the stored key, even if it belongs to another channel, or creates one for this channel.
 */
export function getOrCreatePaymentOperationKey(
  userId: string,
  orderId: string,
  channel: PaymentChannel,
): Promise<string> {
  return share(storageKeyOf(userId, orderId), async () => {
    const stored = await readPaymentOperation(userId, orderId);
    if (stored) return stored.operationKey;
    const operationKey = `mobile-${Date.now().toString(36)}-${randomUuid()}`;
    await adoptPaymentOperationKey(userId, orderId, operationKey, channel);
    return operationKey;
  });
}

/** With a key, clears only that attempt: another stored attempt could still charge. */
export async function clearPaymentOperationKeyAfterTerminal(
  userId: string,
  orderId: string,
  operationKey?: string,
): Promise<void> {
  const storageKey = storageKeyOf(userId, orderId);
  if (operationKey) {
    const stored = await readStoredFields(storageKey);
    if (!stored || (stored.operationKey && stored.operationKey !== operationKey)) return;
  }
  await keyValueStore.removeItem(storageKey);
}
