import type { Session } from '@supabase/supabase-js';

import { readSessionInTime } from '@/runtime/backend/sessionRead';
import { networkFailure, type NetworkFailureKind } from '@/runtime/network/networkFailure';
import { knownOnline } from '@/runtime/network/networkHealth';
import { type MobileFetchOptions, READ_DEADLINE_MS } from '@/runtime/network/requestPolicy';

/** The session that the backend client holds; null when there is none or it can't be read in time. */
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
 * The session for a call that needs one, or the failure that the call ends with: "missing_session"
 * only when it is known that nobody is signed in, and the network's own when that can't be told.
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
