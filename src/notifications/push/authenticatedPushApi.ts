import { type Fields, fieldsOf } from '@/domain/fields';
import { requireSession } from '@/runtime/backend/currentSession';
import {
  apiFailure,
  type ApiFailure,
  type ApiRequest,
  type ApiResult,
  callApi,
  mapData,
  unwrap,
} from '@/runtime/network/apiClient';

/** Returns the id of the signed-in user. With `ownerId`, fails if another user is signed in. */
export async function sessionOwner(ownerId?: string): Promise<ApiResult<string>> {
  const signedIn = await requireSession();
  if (!signedIn.ok) return signedIn;
  const userId = signedIn.session.user.id;
  if (ownerId && ownerId !== userId) return apiFailure('session_owner_changed');
  return { ok: true, data: userId };
}

/** Calls the web API, unless the signed-in user is no longer the given owner. */
export async function authenticatedPushApi(
  path: string,
  request: ApiRequest,
  ownerId?: string,
): Promise<ApiResult<Fields>> {
  const owner = await sessionOwner(ownerId);
  return owner.ok ? mapData(unwrap(await callApi(path, request)), fieldsOf) : owner;
}

/** Converts a thrown error into a failure. */
export function thrownFailure(thrown: unknown, fallback: string): ApiFailure {
  return apiFailure((thrown instanceof Error && thrown.message) || fallback);
}
