import { keyValueStore } from '@/platform/keyValueStore';
import { oneByOne } from '@/platform/oneByOne';

export const NAVIGATION_RESTORE_KEY = 'tarnova:navigation-restore:v1';

/** The right to write the record. It ends when another lease is taken or the record is cleared. */
interface NavigationPersistenceLease {
  readonly onEnd: () => void;
}

const nextStep = oneByOne();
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
export function writeNavigationRestore(
  lease: NavigationPersistenceLease,
  text: string,
): Promise<'written' | 'failed' | 'stale'> {
  return nextStep(async () => {
    if (lease !== active) return 'stale';
    const outcome = await keyValueStore.setItem(NAVIGATION_RESTORE_KEY, text).then(
      () => 'written' as const,
      () => 'failed' as const,
    );
    return lease === active ? outcome : 'stale';
  });
}

/** Returns null between a removal of the record and the next lease, whatever is still stored. */
export async function readNavigationRestoreRaw(): Promise<string | null> {
  if (isCleared) return null;
  const text = await keyValueStore.getItem(NAVIGATION_RESTORE_KEY).catch(() => null);
  return isCleared ? null : text;
}

/**
 * Removes the record. A write in progress is undone, and nothing is written or read until a new
 * navigation container takes a lease.
 */
export async function clearNavigationRestore(): Promise<void> {
  isCleared = true;
  endActiveLease();
  await nextStep(() => keyValueStore.removeItem(NAVIGATION_RESTORE_KEY)).catch(() => undefined);
}
