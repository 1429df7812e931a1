import { type Fields, fieldsOf, recordsOf, textOf, textOrNull } from '@/domain/fields';
import { requireSession } from '@/runtime/backend/currentSession';
import { isSupabaseConfigured } from '@/runtime/backend/supabaseClient';
import type { NetworkFailureKind } from '@/runtime/network/networkFailure';
import type { MobileFetchOptions } from '@/runtime/network/requestPolicy';
import { fetchWebApi, type WebApiRequest } from '@/runtime/network/webApiClient';

export type AccountApiResult<Data> =
  | { readonly ok: true; readonly data: Data }
  | {
      readonly ok: false;
      /**
       * 0 without a response, and 400 when the server refused the call within a successful
       * response.
       */
      readonly status: number;
      readonly error: string;
      readonly failure?: NetworkFailureKind;
      readonly correlationId?: string | undefined;
      readonly retryAfterMs?: number | undefined;
    };

/** One page of a list. A `nextCursor` of null means that it is the last one. */
export interface AccountPage<Item> {
  items: Item[];
  nextCursor: string | null;
}

/** Calls the account endpoints of the web API as the signed-in user and unwraps the response. */
export async function callAccountApi(
  path: string,
  request: WebApiRequest = {},
  policy: MobileFetchOptions = {},
): Promise<AccountApiResult<unknown>> {
  if (!isSupabaseConfigured) return { ok: false, status: 0, error: 'supabase_not_configured' };
  const signedIn = await requireSession(request.signal);
  if (!signedIn.ok) return signedIn;
  const result = await fetchWebApi(path, request, policy);
  if (!result.ok) return result;
  const { ok, data, error } = fieldsOf(result.data);
  if (ok === true && data !== undefined) return { ok: true, data };
  return { ok: false, status: 400, error: textOf(error) || 'request_failed' };
}

/** Like `callAccountApi`, for a response whose data is a record. */
export async function callAccountRecord<Data>(
  read: (data: Fields) => Data,
  path: string,
  request?: WebApiRequest,
  policy?: MobileFetchOptions,
): Promise<AccountApiResult<Data>> {
  const result = await callAccountApi(path, request, policy);
  return result.ok ? { ok: true, data: read(fieldsOf(result.data)) } : result;
}

/** Loads one page of a list; the path must already have a query. A missing list is an error. */
export async function fetchAccountPage<Item>(
  readItem: (item: Fields) => Item,
  path: string,
  cursor?: string | null,
): Promise<AccountApiResult<AccountPage<Item>>> {
  const place = cursor ? `&cursor=${encodeURIComponent(cursor)}` : '';
  const result = await callAccountRecord((data) => data, path + place);
  if (!result.ok) return result;
  const { items, nextCursor } = result.data;
  if (!Array.isArray(items)) return { ok: false, status: 400, error: 'request_failed' };
  const page = { items: recordsOf(items).map(readItem), nextCursor: textOrNull(nextCursor) };
  return { ok: true, data: page };
}
