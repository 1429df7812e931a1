import { textOrNull } from '@/domain/fields';
import { StoredRecord } from '@/runtime/storage/StoredRecord';

const record = new StoredRecord({
  name: 'tarnova:navigation-restore:v1',
  isText: true,
  read: (stored) => textOrNull(stored) ?? undefined,
});

/** The right to write the record. It ends when another lease is taken or the record is cleared. */
interface NavigationPersistenceLease {
  readonly onEnd: () => void;
}

let active: NavigationPersistenceLease | undefined;
let isCleared = false;

function endActiveLease(): void {
  const ended = active;
  active = undefined;
  ended?.onEnd();
}

export function activateNavigationPersistenceScope(onEnd: () => void): NavigationPersistenceLease {
  endActiveLease();
  isCleared = false;
  active = { onEnd };
  return active;
}

export function deactivateNavigationPersistenceScope(lease: NavigationPersistenceLease): void {
  if (lease === active) active = undefined;
}

export function isNavigationPersistenceLeaseActive(lease: NavigationPersistenceLease): boolean {
  return lease === active;
}

/** Resolves to "stale" when the lease ended before the text was stored. */
export async function writeNavigationRestore(
  lease: NavigationPersistenceLease,
  text: string,
): Promise<'written' | 'failed' | 'stale'> {
  const isCurrent = () => lease === active;
  const { isStored } = await record.change((stored) => (isCurrent() ? text : stored));
  if (!isCurrent()) return 'stale';
  return isStored ? 'written' : 'failed';
}

/** Returns null between a removal of the record and the next lease, whatever is still stored. */
export async function readNavigationRestoreRaw(): Promise<string | null> {
  if (isCleared) return null;
  const text = await record.read();
  return isCleared ? null : (text ?? null);
}

/**
 * Removes the record. A write in progress is undone, and nothing is written or read until a new
 * navigation container takes a lease.
 */
export async function clearNavigationRestore(): Promise<void> {
  isCleared = true;
  endActiveLease();
  await record.remove();
}
