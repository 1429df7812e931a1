// Stores the idempotency key of a booking on the device until the server has settled it.
import { isRecord } from '@/domain/fields';
import { keyValueStore } from '@/platform/keyValueStore';
import { randomUuid } from '@/platform/randomUuid';

import { createdAtOf, readStoredFields, sharedWhileRunning } from './storedOperations';

export interface BookingOperation {
  operationKey: string;
  /** Identifies the request for which the key was created. */
  payloadFingerprint: string;
  createdAt: string;
}

const OPERATION_KEY = /^[0-9a-f]{8}-[0-9a-f-]{27}$/i;

const storageKeyOf = (userId: string, coachUserId: string) =>
  `tarnova/booking-operation/v1/${userId}/${coachUserId}`;

const share = sharedWhileRunning<BookingOperation>();

/** Compares character codes, so that the order does not depend on the device's language. */
function withOrderedKeys(_key: string, value: unknown): unknown {
  if (!isRecord(value)) return value;
  return Object.fromEntries(Object.entries(value).sort(([a], [b]) => (a < b ? -1 : 1)));
}

/** Returns the same text for payloads that differ only in the order of their keys. */
export function bookingPayloadFingerprint(payload: object): string {
  return JSON.stringify(payload, withOrderedKeys);
}

export async function readBookingOperation(
  userId: string,
  coachUserId: string,
): Promise<BookingOperation | undefined> {
  const stored = (await readStoredFields(storageKeyOf(userId, coachUserId))) ?? {};
  const { operationKey, payloadFingerprint } = stored;
  if (typeof operationKey !== 'string' || !OPERATION_KEY.test(operationKey)) return undefined;
  if (typeof payloadFingerprint !== 'string') return undefined;
  return { operationKey, payloadFingerprint, createdAt: createdAtOf(stored) };
}

/**
 * Returns the stored operation if it belongs to this payload; otherwise replaces it with a new one.
 */
export function getOrCreateBookingOperation(
  userId: string,
  coachUserId: string,
  payload: object,
): Promise<BookingOperation> {
  const storageKey = storageKeyOf(userId, coachUserId);
  return share(storageKey, async () => {
    const payloadFingerprint = bookingPayloadFingerprint(payload);
    const stored = await readBookingOperation(userId, coachUserId);
    if (stored?.payloadFingerprint === payloadFingerprint) return stored;
    const createdAt = new Date().toISOString();
    const operation = { operationKey: randomUuid(), payloadFingerprint, createdAt };
    await keyValueStore.setItem(storageKey, JSON.stringify(operation));
    return operation;
  });
}

/** Does nothing when the stored operation has another key. */
export async function clearBookingOperation(
  userId: string,
  coachUserId: string,
  operationKey: string,
): Promise<void> {
  const stored = await readBookingOperation(userId, coachUserId);
  if (stored?.operationKey !== operationKey) return;
  await keyValueStore.removeItem(storageKeyOf(userId, coachUserId));
}
