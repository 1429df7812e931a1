import type { Session } from '@supabase/supabase-js';

import { fieldsOf } from '@/domain/fields';

import { inTime } from '../network/abortSignals';
import { networkFailure, type NetworkFailure } from '../network/networkFailure';
import { knownOnline } from '../network/networkHealth';
import { notifyListeners } from '../network/notifyListeners';
import { isUserSignedIn, signedInUserSignal } from '../network/requestOwnership';
import { READ_DEADLINE_MS } from '../network/requestPolicy';
import { noteFailedRefresh } from './failedRefresh';
import { savedSession } from './storedSession';
import { getSupabase } from './supabaseClient';

/**
 * Returns null for a malformed session: the client passes on what the device or the server returned
 * without checking it.
 */
export function validSession(session: Session | null): Session | null {
  const { access_token: token, user } = fieldsOf(session);
  const { id, email, phone } = fieldsOf(user);
  const texts = [token, id, email ?? '', phone ?? ''];
  return texts.every((text) => typeof text === 'string') ? session : null;
}

/**
 * Rejects when the client cannot tell, for example when it cannot refresh an expired token offline.
 */
export async function readStoredSession(): Promise<Session | null> {
  const { data, error } = await getSupabase().auth.getSession();
  if (error) throw error;
  return validSession(data.session);
}

/** How long a start waits for the renewal of an expired token. */
const RENEWAL_WAIT_MS = 3_000;

/**
 * Returns who is signed in, also if an expired token cannot be renewed soon. The session is then
 * the stored one, and the client reports the renewed one later.
 */
export async function readKnownSession(): Promise<Session | null> {
  const reading = readStoredSession();
  const waitMs = knownOnline() === false ? 0 : RENEWAL_WAIT_MS;
  const session = await inTime(null, waitMs, () => reading).catch(() => undefined);
  if (session !== undefined) return session;
  return validSession(await savedSession().catch(() => null)) ?? reading;
}

const lossListeners = new Set<() => void>();

/**
 * Calls the listener when a request finds no session although a user is signed in. It has ended in
 * another tab or window, of which the client does not always learn.
 */
export function subscribeLostSession(listener: () => void): () => void {
  lossListeners.add(listener);
  return () => {
    lossListeners.delete(listener);
  };
}

export type SessionRead = { readonly ok: true; readonly session: Session | null } | NetworkFailure;

/** Reads the session within a time limit: an expired token is refreshed first, which may hang. */
export async function readSessionInTime(signal?: AbortSignal | null): Promise<SessionRead> {
  const userSignal = signedInUserSignal();
  try {
    const session = await inTime(signal, READ_DEADLINE_MS, readStoredSession);
    // Another user who signed in meanwhile did not make this request.
    if (userSignal.aborted) return networkFailure('aborted');
    if (session === null && isUserSignedIn()) notifyListeners(lossListeners, undefined);
    if (session !== undefined) return { ok: true, session };
    if (signal?.aborted) return networkFailure('aborted');
    noteFailedRefresh();
    return networkFailure('timeout');
  } catch {
    return networkFailure(knownOnline() === false ? 'offline' : 'server');
  }
}
