import type { Session } from '@supabase/supabase-js';

import { networkFailure, type NetworkFailureKind } from '../network/networkFailure';
import { knownOnline } from '../network/networkHealth';
import { type MobileFetchOptions, READ_DEADLINE_MS } from '../network/requestPolicy';
import { readSessionInTime } from './sessionRead';

/** Returns the current session, or null when there is none or it cannot be read in time. */
export async function currentSession(): Promise<Session | null> {
  const read = await readSessionInTime(undefined, READ_DEADLINE_MS);
  return read.ok ? read.session : null;
}

type RequiredSession =
  | { readonly ok: true; readonly session: Session }
  | {
      readonly ok: false;
      readonly status: number;
      readonly error: string;
      readonly failure?: NetworkFailureKind;
    };

/**
 * Returns the session for a call that needs one, or a failure that the call can return. The error
 * is "missing_session" only when certainly nobody is signed in, and a network error otherwise.
 */
export async function requireSession(
  signal?: AbortSignal | null,
  { allowOfflineProbe }: MobileFetchOptions = {},
): Promise<RequiredSession> {
  if (knownOnline() === false && !allowOfflineProbe) return networkFailure('offline');
  const read = await readSessionInTime(signal, READ_DEADLINE_MS);
  if (!read.ok) return read;
  const { session } = read;
  return session ? { ok: true, session } : { ok: false, status: 401, error: 'missing_session' };
}
