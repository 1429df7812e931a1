import { type Fields, fieldsOf, textOf } from '@/domain/fields';
import { requireSession } from '@/runtime/backend/currentSession';
import { isSupabaseConfigured } from '@/runtime/backend/supabaseClient';
import { fetchWebApi, type WebApiRequest } from '@/runtime/network/webApiClient';

export interface PushFailure {
  readonly ok: false;
  readonly error: string;
}

export type PushApiResult<Data = Fields> = { readonly ok: true; readonly data: Data } | PushFailure;

/** Returns the id of the signed-in user. With `ownerId`, fails if another user is signed in. */
export async function sessionOwner(ownerId?: string): Promise<PushApiResult<string>> {
  if (!isSupabaseConfigured) return { ok: false, error: 'supabase_not_configured' };
  const signedIn = await requireSession();
  if (!signedIn.ok) return { ok: false, error: signedIn.error };
  const userId = signedIn.session.user.id;
  if (ownerId && ownerId !== userId) return { ok: false, error: 'session_owner_changed' };
  return { ok: true, data: userId };
}

/** Calls the web API, unless the signed-in user is no longer the given owner. */
export async function authenticatedPushApi(
  path: string,
  request: WebApiRequest,
  ownerId?: string,
): Promise<PushApiResult> {
  const owner = await sessionOwner(ownerId);
  if (!owner.ok) return owner;
  const result = await fetchWebApi(path, request);
  if (!result.ok) return { ok: false, error: result.error };
  const { ok, data, error } = fieldsOf(result.data);
  if (ok === true) return { ok: true, data: fieldsOf(data) };
  return { ok: false, error: textOf(error) || 'request_failed' };
}

/** Converts a thrown error into a failure. */
export function thrownFailure(thrown: unknown, fallback: string): PushFailure {
  return { ok: false, error: (thrown instanceof Error && thrown.message) || fallback };
}
