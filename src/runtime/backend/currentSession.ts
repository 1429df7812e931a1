import type { Session } from '@supabase/supabase-js';

import { MISSING_SESSION, networkFailure, type NetworkFailure } from '../network/networkFailure';
import { refusesRequests } from '../network/networkHealth';
import { readSessionInTime } from './sessionRead';

/** Returns the current session, or null when there is none or it cannot be read in time. */
export async function currentSession(): Promise<Session | null> {
  const read = await readSessionInTime();
  return read.ok ? read.session : null;
}

type RequiredSession = { readonly ok: true; readonly session: Session } | NetworkFailure;

/** Returns the session for work that needs the user's id, or a failure that it can return. */
export async function requireSession(): Promise<RequiredSession> {
  if (refusesRequests()) return networkFailure('offline');
  const read = await readSessionInTime();
  if (!read.ok) return read;
  const { session } = read;
  return session ? { ok: true, session } : MISSING_SESSION;
}
