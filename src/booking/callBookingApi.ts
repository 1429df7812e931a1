import type { Fields } from '@/domain/fields';
import { requireSession } from '@/runtime/backend/currentSession';
import { type ApiRequest, type ApiResult, callApi, parseData } from '@/runtime/network/apiClient';
import { networkFailure } from '@/runtime/network/networkFailure';
import { signedInUserSignal } from '@/runtime/network/requestOwnership';

/**
 * Runs work that needs the signed-in user's id, for example to find a stored key. The signal aborts
 * when the user changes.
 */
export async function asSignedInUser<Data>(
  work: (userId: string, userSignal: AbortSignal) => Promise<ApiResult<Data>>,
): Promise<ApiResult<Data>> {
  const userSignal = signedInUserSignal();
  const signedIn = await requireSession();
  return signedIn.ok ? work(signedIn.session.user.id, userSignal) : signedIn;
}

/** Sends a request whose response body is a plain record. A body that `read` rejects is a failure. */
export async function callBookingApi<Data>(
  read: (response: Fields) => Data | undefined,
  path: string,
  request?: ApiRequest,
): Promise<ApiResult<Data>> {
  const result = await callApi(`/api/mobile/${path}`, request);
  return parseData(result, read, networkFailure('invalid_response', 200));
}

/** Like `callBookingApi`, for requests that may change an order. */
export function callOrderChange<Data>(
  read: (response: Fields) => Data | undefined,
  path: string,
  request: ApiRequest,
): Promise<ApiResult<Data>> {
  return callBookingApi(read, path, { ...request, method: 'POST', changes: 'orders' });
}
