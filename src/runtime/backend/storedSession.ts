import { keyValueStore, type TextStore } from '@/platform/keyValueStore';
import { push } from '@/platform/notifications/push';
import { secretStore } from '@/platform/secretStore';

import { env } from '../config/mobileEnv';

/** Set while a sign-out is in progress. */
const SIGN_OUT_KEY = 'tarnova:sign-out';

/** The client library's default storage key for a project's session. */
function sessionKey() {
  const [project] = new URL(env.supabaseUrl).hostname.split('.');
  return `sb-${project}-auth-token`;
}

/** After this, the next start of the app finds no session, even if the app is closed at once. */
export async function beginSignOut(): Promise<void> {
  await keyValueStore.setItem(SIGN_OUT_KEY, 'begun').catch(() => undefined);
}

/**
 * Removes everything that the backend client stores about a session on the device, which completes
 * a sign-out. Rejects when a record could not be removed.
 */
export async function removeStoredSession(): Promise<void> {
  const key = sessionKey();
  await Promise.all(
    [key, `${key}-code-verifier`, `${key}-user`].map((record) => secretStore.removeItem(record)),
  );
  await keyValueStore.removeItem(SIGN_OUT_KEY);
}

async function completeSignOut(): Promise<void> {
  if (!(await keyValueStore.getItem(SIGN_OUT_KEY))) return;
  // The app was closed before the sign-out could remove that user's notifications.
  push.clearTray().catch(() => undefined);
  await removeStoredSession();
}

let ready: Promise<void> | undefined;

/** The backend client's storage. Its first read completes an interrupted sign-out. */
export const sessionStore: TextStore = {
  ...secretStore,
  async getItem(key) {
    ready ??= completeSignOut().catch(() => undefined);
    await ready;
    return secretStore.getItem(key);
  },
};
