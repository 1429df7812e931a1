import { secretStore } from '@/platform/secretStore';

const KEY = 'tarnova:password-recovery:operation';

/** The token of the operation to resume; one that can't be read counts as none. */
export function readStoredOperation(): Promise<string | null> {
  return secretStore.getItem(KEY).catch(() => null);
}

export function storeOperation(token: string): Promise<void> {
  return secretStore.setItem(KEY, token);
}

/** The server ends an operation by itself: a record that stays behind only shows its end again. */
export async function removeStoredOperation(): Promise<void> {
  await secretStore.removeItem(KEY).catch(() => undefined);
}
