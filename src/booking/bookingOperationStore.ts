// Stores the idempotency key of a booking on the device until the server has settled it, and then its
// order until it is paid.
import { fieldsOf, isRecord, textOf } from '@/domain/fields';
import { randomUuid } from '@/platform/randomUuid';
import { StoredRecord } from '@/runtime/storage/StoredRecord';

export interface BookingOperation {
  operationKey: string;
  /** Identifies the request for which the key was created. */
  payloadFingerprint: string;
  createdAt: string;
}

const OPERATION_KEY = /^[0-9a-f]{8}-[0-9a-f-]{27}$/i;

/** Compares character codes, so that the order does not depend on the device's language. */
function withOrderedKeys(_key: string, value: unknown): unknown {
  if (!isRecord(value)) return value;
  return Object.fromEntries(Object.entries(value).sort(([a], [b]) => (a < b ? -1 : 1)));
}

/** Returns the same text for payloads that differ only in the order of their keys. */
export function bookingPayloadFingerprint(payload: object): string {
  return JSON.stringify(payload, withOrderedKeys);
}

function operationIn(record: unknown): BookingOperation | undefined {
  const { operationKey, payloadFingerprint, createdAt } = fieldsOf(record);
  if (typeof operationKey !== 'string' || !OPERATION_KEY.test(operationKey)) return undefined;
  if (typeof payloadFingerprint !== 'string') return undefined;
  return { operationKey, payloadFingerprint, createdAt: textOf(createdAt) };
}

const recordOf = (userId: string, coachUserId: string) =>
  new StoredRecord({
    name: 'tarnova/booking-operation/v1/',
    id: `${userId}/${coachUserId}`,
    read: operationIn,
  });

export const readBookingOperation = (userId: string, coachUserId: string) =>
  recordOf(userId, coachUserId).read();

/**
 * Returns the stored operation if it belongs to this payload; otherwise replaces it with a new one.
 * Rejects when the device cannot store it.
 */
export async function getOrCreateBookingOperation(
  userId: string,
  coachUserId: string,
  payload: object,
): Promise<BookingOperation> {
  const payloadFingerprint = bookingPayloadFingerprint(payload);
  const { value, isStored } = await recordOf(userId, coachUserId).change((stored) =>
    stored?.payloadFingerprint === payloadFingerprint
      ? stored
      : { operationKey: randomUuid(), payloadFingerprint, createdAt: new Date().toISOString() },
  );
  if (!value || !isStored) throw new Error('The booking operation cannot be stored.');
  return value;
}

/** Does nothing when the stored operation has another key. */
export async function clearBookingOperation(
  userId: string,
  coachUserId: string,
  operationKey: string,
): Promise<void> {
  await recordOf(userId, coachUserId).change((stored) =>
    stored?.operationKey === operationKey ? undefined : stored,
  );
}

/** The id of the learner's latest order with a coach, which may still have to be paid. */
export const unpaidBooking = (userId: string, coachUserId: string) =>
  new StoredRecord({
    name: 'tarnova/unpaid-booking/v1/',
    id: `${userId}/${coachUserId}`,
    isText: true,
    read: (stored) => textOf(stored) || undefined,
  });
