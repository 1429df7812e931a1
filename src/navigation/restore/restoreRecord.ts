import { keyValueStore } from '@/platform/keyValueStore';
import { oneByOne } from '@/platform/oneByOne';

export const NAVIGATION_RESTORE_KEY = 'tarnova:navigation-restore:v1';

/** The right to write the record. Whoever takes it, or a removal of the record, ends it. */
interface NavigationRestoreLease {
  readonly onEnd: () => void;
}

const nextStep = oneByOne();
let active: NavigationRestoreLease | undefined;
let isCleared = false;

function endActiveLease(): void {
  const ended = active;
  active = undefined;
  ended?.onEnd();
}

export function takeNavigationRestoreLease(onEnd: () => void): NavigationRestoreLease {
  endActiveLease();
  isCleared = false;
  active = { onEnd };
  return active;
}

export function releaseNavigationRestoreLease(lease: NavigationRestoreLease): void {
  if (lease === active) active = undefined;
}

export function isNavigationRestoreLeaseActive(lease: NavigationRestoreLease): boolean {
  return lease === active;
}

/** "stale" when the lease ended before the text was safely stored. */
export function writeNavigationRestore(
  lease: NavigationRestoreLease,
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

/** Gives nothing between a removal of the record and the next lease, whatever is still stored. */
export async function readNavigationRestoreText(): Promise<string | null> {
  if (isCleared) return null;
  const text = await keyValueStore.getItem(NAVIGATION_RESTORE_KEY).catch(() => null);
  return isCleared ? null : text;
}

/**
 * Removes the record for good: a write that has begun is undone, and until a new navigation
 * container takes a lease nothing is written or read.
 */
export async function clearNavigationRestore(): Promise<void> {
  isCleared = true;
  endActiveLease();
  await nextStep(() => keyValueStore.removeItem(NAVIGATION_RESTORE_KEY)).catch(() => undefined);
}
