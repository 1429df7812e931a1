import { type Fields, fieldsOf, textOf } from '@/domain/fields';

import { type ChangedRecords, recordChanges } from '../recordChanges';
import type { NetworkFailureKind } from './networkFailure';
import { knownOnline } from './networkHealth';
import type { MobileFetchOptions } from './requestPolicy';
import { fetchWebApi, type WebApiRequest } from './webApiClient';

export interface ApiFailure {
  readonly ok: false;
  /** A code of the server or the app, or "network_…" when no usable response arrived. */
  readonly error: string;
  /**
   * 400 for a successful response that reports a failure. Without a response 0, except 401 when
   * nobody is signed in and 429 while the API rests after too many requests.
   */
  readonly status: number;
  readonly failure?: NetworkFailureKind | undefined;
  readonly retryAfterMs?: number | undefined;
  readonly correlationId?: string | undefined;
}

export type ApiResult<Data = unknown> = { readonly ok: true; readonly data: Data } | ApiFailure;

export interface ApiRequest extends Omit<WebApiRequest, 'body'> {
  /** Sent as JSON. */
  body?: object | undefined;
  policy?: MobileFetchOptions | undefined;
  /**
   * The records that the request may change. Screens that show them reload afterwards, even if it
   * failed, because its response may have been lost.
   */
  changes?: ChangedRecords | undefined;
}

export function apiFailure(error: string, status = 0): ApiFailure {
  return { ok: false, error, status };
}

/** Whether the server has certainly not done what was asked. */
export const isRefusal = ({ status }: ApiFailure): boolean => status >= 400 && status < 500;

/** The fields of a response body; `text` is the whole body as the server wrote it. */
type ApiResponse = ApiResult<Fields> & { readonly text?: string | undefined };

/** Sends a request to the web API: one of the signed-in user, unless it names another session. */
export async function callApi(
  path: string,
  { body, policy, changes, ...request }: ApiRequest = {},
): Promise<ApiResponse> {
  // Offline, nothing is sent.
  const mayChange = knownOnline() !== false;
  const result = await fetchWebApi(
    path,
    { ...request, body: body && JSON.stringify(body) },
    { requiresSession: true, ...policy },
  );
  if (changes && mayChange) recordChanges.notify(changes);
  return result.ok ? { ok: true, data: fieldsOf(result.data), text: result.text } : result;
}

/** Returns the data of a response body of the form `{ ok, data, error }`. */
export function unwrap(result: ApiResult<Fields>): ApiResult {
  if (!result.ok) return result;
  const { ok, data, error } = result.data;
  return ok ? { ok: true, data } : apiFailure(textOf(error) || 'request_failed', 400);
}

/** Converts the data of a successful result. */
export function mapData<From, To>(
  result: ApiResult<From>,
  read: (data: From) => To,
): ApiResult<To> {
  return result.ok ? { ok: true, data: read(result.data) } : result;
}

/** Like `mapData`, but data for which `read` returns undefined becomes the given failure. */
export function parseData<From, To>(
  result: ApiResult<From>,
  read: (data: From) => To | undefined,
  failure: ApiFailure,
): ApiResult<To> {
  if (!result.ok) return result;
  const data = read(result.data);
  return data === undefined ? failure : { ok: true, data };
}
