import type { Session } from '@supabase/supabase-js';

import { fieldsOf, parseJson, textOf } from '@/domain/fields';
import type { TextStore } from '@/platform/keyValueStore';
import { push } from '@/platform/notifications/push';
import { secretStore } from '@/platform/secretStore';

import { env } from '../config/mobileEnv';
import { StoredRecord } from '../storage/StoredRecord';

/** Set while a sign-out is in progress. */
const signOutMark = new StoredRecord({
  name: 'tarnova:sign-out',
  isText: true,
  read: (stored) => textOf(stored) || undefined,
});

/** The phone's clock is corrected by small steps all the time. */
const CLOCK_TOLERANCE_S = 60;

/** The client library's default storage key for a project's session. */
function sessionKey() {
  const [project] = new URL(env.supabaseUrl).hostname.split('.');
  return `sb-${project}-auth-token`;
}

/** After this, the next start of the app finds no session, even if the app is closed at once. */
export async function beginSignOut(): Promise<void> {
  await signOutMark.write('begun');
}

/** A new sign-in takes the place of a sign-out that could not be completed. */
export async function forgetSignOut(): Promise<void> {
  await signOutMark.remove();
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
  if (!(await signOutMark.remove())) throw new Error('The sign-out cannot be completed.');
}

async function completeSignOut(): Promise<void> {
  if (!(await signOutMark.read())) return;
  // The app was closed before the sign-out could remove that user's notifications.
  push.clearTray().catch(() => undefined);
  await removeStoredSession();
}

let refusedToken: string | undefined;

/** From now on the client treats a session with this token as expired. */
export function noteRefusedToken(token: string): void {
  refusedToken = token;
}

/**
 * Marks a session as expired if the server has refused its token, or if it has more time left than
 * a new one. The phone's clock has then been set back, and the client would keep sending a token
 * that has long expired.
 */
function checkedExpiry(text: string | null): string | null {
  const session = fieldsOf(parseJson(text));
  const secondsLeft = Number(session.expires_at) - Date.now() / 1000;
  const wasSetBack = secondsLeft > Number(session.expires_in) + CLOCK_TOLERANCE_S;
  const wasRefused = refusedToken !== undefined && session.access_token === refusedToken;
  return wasSetBack || wasRefused ? JSON.stringify({ ...session, expires_at: 1 }) : text;
}

let ready: Promise<void> | undefined;

/** The backend client's storage. Its first read completes an interrupted sign-out. */
export const sessionStore: TextStore = {
  ...secretStore,
  async getItem(key) {
    ready ??= completeSignOut().catch(() => undefined);
    await ready;
    return checkedExpiry(await secretStore.getItem(key));
  },
};

/** Returns the session as it is stored: its token may have expired, and its fields are unchecked. */
export async function savedSession(): Promise<Session | null> {
  return JSON.parse((await sessionStore.getItem(sessionKey())) ?? 'null');
}
