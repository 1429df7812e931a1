// The key of a booking's confirmation stays on the device until the server has settled it.
import { isRecord } from '@/domain/fields';
import { keyValueStore } from '@/platform/keyValueStore';
import { randomUuid } from '@/platform/randomUuid';

import { createdAtOf, readStoredFields, sharedWhileRunning } from './storedOperations';

export interface BookingOperation {
  operationKey: string;
  /** Of the request that the key was made for. */
  payloadFingerprint: string;
  createdAt: string;
}

const OPERATION_KEY = /^[0-9a-f]{8}-[0-9a-f-]{27}$/i;

const storageKeyOf = (userId: string, coachUserId: string) =>
  `tarnova/booking-operation/v1/${userId}/${coachUserId}`;

const share = sharedWhileRunning<BookingOperation>();

/** In the order of the characters' codes, which no change of the device's language can alter. */
function withOrderedKeys(_key: string, value: unknown): unknown {
  if (!isRecord(value)) return value;
  return Object.fromEntries(Object.entries(value).sort(([a], [b]) => (a < b ? -1 : 1)));
}

/** The same text for payloads that differ only in the order of their keys. */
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

/** The stored operation if it was made for this payload; else a new one takes its place. */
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

/** Leaves an operation with another key alone. */
export async function clearBookingOperation(
  userId: string,
  coachUserId: string,
  operationKey: string,
): Promise<void> {
  const stored = await readBookingOperation(userId, coachUserId);
  if (stored?.operationKey !== operationKey) return;
  await keyValueStore.removeItem(storageKeyOf(userId, coachUserId));
}
