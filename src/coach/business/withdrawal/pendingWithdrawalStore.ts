// Stores a withdrawal before it is sent, so that the app can look it up if the response is lost,
// even after a restart. The record contains no secrets, and each coach has at most one.
import { fieldsOf, textOf } from '@/domain/fields';
import { StoredRecord } from '@/runtime/storage/StoredRecord';

export type PayoutTarget =
  | { method: 'bank_transfer'; payoutAccountId: string }
  | { method: 'cash_pickup'; cashPickupLocationId: string; cashPickupSlotId: string };

export type PendingWithdrawal = PayoutTarget & {
  idempotencyKey: string;
  amountMinor: number;
  createdAt: string;
  /** The error code of a refusal, until the coach has seen it. */
  refusal?: string | undefined;
};

function targetOf(stored: unknown): PayoutTarget | undefined {
  const record = fieldsOf(stored);
  const method = record.method ?? 'bank_transfer';
  const payoutAccountId = textOf(record.payoutAccountId);
  if (method === 'bank_transfer' && payoutAccountId) return { method, payoutAccountId };
  const cashPickupLocationId = textOf(record.cashPickupLocationId);
  const cashPickupSlotId = textOf(record.cashPickupSlotId);
  return method === 'cash_pickup' && cashPickupLocationId && cashPickupSlotId
    ? { method, cashPickupLocationId, cashPickupSlotId }
    : undefined;
}

function pendingWithdrawalOf(stored: unknown): PendingWithdrawal | undefined {
  const { amountMinor, ...record } = fieldsOf(stored);
  const idempotencyKey = textOf(record.idempotencyKey);
  const target = targetOf(stored);
  const isAmount =
    typeof amountMinor === 'number' && Number.isSafeInteger(amountMinor) && amountMinor > 0;
  if (!idempotencyKey || !target || !isAmount) return undefined;
  const refusal = textOf(record.refusal) || undefined;
  return { idempotencyKey, ...target, amountMinor, createdAt: textOf(record.createdAt), refusal };
}

const recordOf = (userId: string) =>
  new StoredRecord({
    name: 'tarnova/a11/pending-withdrawal/v1/',
    id: userId,
    read: pendingWithdrawalOf,
  });

export const readPendingWithdrawal = (userId: string) => recordOf(userId).read();

/** Returns whether the record was stored. */
export const savePendingWithdrawal = (userId: string, attempt: PendingWithdrawal) =>
  recordOf(userId).write(attempt);

/**
 * Removes the record only if it belongs to this attempt, so that a late response cannot remove a
 * newer one.
 */
export async function clearPendingWithdrawal(
  userId: string,
  idempotencyKey: string,
): Promise<void> {
  await recordOf(userId).change((stored) =>
    stored?.idempotencyKey === idempotencyKey ? undefined : stored,
  );
}
