import { secretStore } from '@/platform/secretStore';

import { env } from '../config/mobileEnv';

/** The key that the client library gives a project's session when it is told none. */
function sessionKey() {
  const [project] = new URL(env.supabaseUrl).hostname.split('.');
  return `sb-${project}-auth-token`;
}

/**
 * Removes everything that the backend client keeps of a session on the device, for a sign-out that
 * the client itself could not carry out. Fails when a record could not be removed.
 */
export async function removeStoredSession(): Promise<void> {
  const key = sessionKey();
  await Promise.all(
    [key, `${key}-code-verifier`, `${key}-user`].map((record) => secretStore.removeItem(record)),
  );
}
