// Stores a withdrawal before it is sent, so that the app can look it up if the response is lost,
// even after a restart. The record contains no secrets, and each coach has at most one.
import { fieldsOf, textOf } from '@/domain/fields';
import { keyValueStore } from '@/platform/keyValueStore';
import { oneByOne } from '@/platform/oneByOne';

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

const storageKey = (userId: string) => `tarnova/a11/pending-withdrawal/v1/${userId}`;

/** Removing reads the record first, and no save may happen in between. */
const inTurn = oneByOne();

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

async function read(userId: string): Promise<PendingWithdrawal | undefined> {
  try {
    return pendingWithdrawalOf(JSON.parse((await keyValueStore.getItem(storageKey(userId))) ?? ''));
  } catch {
    return undefined;
  }
}

export function readPendingWithdrawal(userId: string): Promise<PendingWithdrawal | undefined> {
  return inTurn(() => read(userId));
}

/** Returns whether the record was stored. */
export function savePendingWithdrawal(
  userId: string,
  attempt: PendingWithdrawal,
): Promise<boolean> {
  return inTurn(() => keyValueStore.setItem(storageKey(userId), JSON.stringify(attempt))).then(
    () => true,
    () => false,
  );
}

/**
 * Removes the record only if it belongs to this attempt, so that a late response cannot remove a
 * newer one.
 */
export function clearPendingWithdrawal(userId: string, idempotencyKey: string): Promise<void> {
  return inTurn(async () => {
    const stored = await read(userId);
    if (stored?.idempotencyKey === idempotencyKey) {
      await keyValueStore.removeItem(storageKey(userId));
    }
  }).catch(() => undefined);
}
