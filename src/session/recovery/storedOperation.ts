import { secretStore } from '@/platform/secretStore';

const KEY = 'tarnova:password-recovery:operation';

/**
 * Returns the token of the operation to resume, or null when there is none or it cannot be read.
 */
export function readStoredOperation(): Promise<string | null> {
  return secretStore.getItem(KEY).catch(() => null);
}

export function storeOperation(token: string): Promise<void> {
  return secretStore.setItem(KEY, token);
}

/**
 * Failures are ignored: the operation also ends on the server, so a leftover record does no harm.
 */
export async function removeStoredOperation(): Promise<void> {
  await secretStore.removeItem(KEY).catch(() => undefined);
}
