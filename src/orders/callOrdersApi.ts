import { isAuthRetryableFetchError } from '@supabase/supabase-js';

import { type Fields, fieldsOf } from '@/domain/fields';
import { getSupabase } from '@/runtime/backend/supabaseClient';
import {
  apiFailure,
  type ApiRequest,
  type ApiResult,
  callApi,
  mapData,
  unwrap,
} from '@/runtime/network/apiClient';

type OrderRequest = Pick<ApiRequest, 'method' | 'body' | 'signal' | 'policy'>;

const isRead = ({ method = 'GET' }: OrderRequest) => method === 'GET';

function send(path: string, request: OrderRequest): Promise<ApiResult<Fields>> {
  // Even a refusal may mean that the order has changed since the lists were loaded.
  return callApi(path, { ...request, changes: isRead(request) ? undefined : 'orders' });
}

async function sendWithNewToken(path: string, request: OrderRequest): Promise<ApiResult<Fields>> {
  try {
    const { data, error } = await getSupabase().auth.refreshSession();
    // Without a response, the user is still signed in.
    if (isAuthRetryableFetchError(error)) return apiFailure('session_unavailable');
    if (!data.session?.access_token) return apiFailure('missing_session', 401);
  } catch {
    return apiFailure('session_unavailable');
  }
  return send(path, request);
}

/** Returns the whole response body. A read whose token was refused is retried with a new one. */
export async function callBare(path: string, request: OrderRequest): Promise<ApiResult<Fields>> {
  const first = await send(path, request);
  const wasTokenRefused = !first.ok && first.status === 401 && first.error !== 'missing_session';
  return isRead(request) && wasTokenRefused ? sendWithNewToken(path, request) : first;
}

/**
 * Returns the data in the response's envelope. Without a valid session, a read is retried after
 * refreshing the session.
 */
export async function callEnvelope(
  path: string,
  request: OrderRequest = {},
): Promise<ApiResult<Fields>> {
  let result = await send(path, request);
  const mayRepeat = isRead(request) && !request.signal?.aborted;
  if (mayRepeat && !result.ok && result.status === 401) {
    result = await sendWithNewToken(path, request);
  }
  // These endpoints may leave out `ok` when they succeed.
  const envelope = mapData(result, (body): Fields => ({ ok: true, ...body }));
  return mapData(unwrap(envelope), fieldsOf);
}

/** Converts the data of a successful call with the given function. */
export async function readResult<Data>(
  read: (record: Fields) => Data,
  call: Promise<ApiResult<Fields>>,
): Promise<ApiResult<Data>> {
  return mapData(await call, read);
}
