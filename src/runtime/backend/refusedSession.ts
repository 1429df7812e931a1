import { monotonicNow } from '@/platform/clock';

import { allowRefreshNow } from './failedRefresh';
import { readSessionInTime, type SessionRead } from './sessionRead';
import { noteRefusedToken } from './storedSession';
import { getSupabase } from './supabaseClient';

const RENEWAL_INTERVAL_MS = 60_000;

let lastRenewal = { token: '', at: 0 };

/**
 * Call it when the server refuses a token that should still be valid. Returns the session with a
 * new token, or null if there is none. If the session has ended, for example because its user has
 * set a new password on another device, the client signs out on this device.
 */
export async function renewRefusedSession(refusedToken: string): Promise<SessionRead> {
  // A refusal of an entirely new token is about something else.
  const isNew =
    refusedToken === lastRenewal.token && monotonicNow() - lastRenewal.at < RENEWAL_INTERVAL_MS;
  if (isNew) return { ok: true, session: null };

  noteRefusedToken(refusedToken);
  allowRefreshNow(getSupabase().auth);
  const read = await readSessionInTime();
  if (read.ok && read.session)
    lastRenewal = { token: read.session.access_token, at: monotonicNow() };
  return read;
}
