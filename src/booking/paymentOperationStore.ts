// Stores the idempotency key of an order's payment attempt on the device until the attempt is over.
import { fieldsOf, textOf } from '@/domain/fields';
import { randomUuid } from '@/platform/randomUuid';
import { StoredRecord } from '@/runtime/storage/StoredRecord';

import { type PaymentChannel, readPaymentChannel } from './paymentTypes';

export interface PaymentOperation {
  operationKey: string;
  createdAt: string;
  channel: PaymentChannel | undefined;
}

const SHORTEST_KEY = 8;

function operationIn(record: unknown): PaymentOperation | undefined {
  const { operationKey, createdAt, channel } = fieldsOf(record);
  if (typeof operationKey !== 'string' || operationKey.length < SHORTEST_KEY) return undefined;
  return { operationKey, createdAt: textOf(createdAt), channel: readPaymentChannel(channel) };
}

const recordOf = (userId: string, orderId: string) =>
  new StoredRecord({
    name: 'tarnova/payment-operation/v1/',
    id: `${userId}/${orderId}/original`,
    read: operationIn,
  });

const newOperation = (operationKey: string, channel: PaymentChannel): PaymentOperation => ({
  operationKey,
  createdAt: new Date().toISOString(),
  channel,
});

export const readPaymentOperation = (userId: string, orderId: string) =>
  recordOf(userId, orderId).read();

/** Replaces the stored key. An empty key changes nothing. */
export async function adoptPaymentOperationKey(
  userId: string,
  orderId: string,
  operationKey: string,
  channel: PaymentChannel,
): Promise<void> {
  if (operationKey) await recordOf(userId, orderId).write(newOperation(operationKey, channel));
}

/**
 * Returns the stored key, even if it belongs to another channel, or creates one for this channel.
 * Rejects when the device cannot store it.
 */
export async function getOrCreatePaymentOperationKey(
  userId: string,
  orderId: string,
  channel: PaymentChannel,
): Promise<string> {
  const create = () => newOperation(`mobile-${Date.now().toString(36)}-${randomUuid()}`, channel);
  const { value, isStored } = await recordOf(userId, orderId).change(
    (stored) => stored ?? create(),
  );
  if (!value || !isStored) throw new Error('The payment operation cannot be stored.');
  return value.operationKey;
}

/** With a key, clears only that attempt: another stored attempt could still charge. */
export async function clearPaymentOperationKeyAfterTerminal(
  userId: string,
  orderId: string,
  operationKey?: string,
): Promise<void> {
  await recordOf(userId, orderId).change((stored) =>
    operationKey && stored && stored.operationKey !== operationKey ? stored : undefined,
  );
}
