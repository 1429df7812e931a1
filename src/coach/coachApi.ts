import { type Fields, fieldsOf, textOf } from '@/domain/fields';
import { requireSession } from '@/runtime/backend/currentSession';
import { isSupabaseConfigured } from '@/runtime/backend/supabaseClient';
import { fetchWebApi, type WebApiRequest } from '@/runtime/network/webApiClient';
import { type ChangedRecords, recordChanges } from '@/runtime/recordChanges';

export interface CoachApiFailure {
  readonly ok: false;
  readonly error: string;
  /** 0 when no usable response arrived, 400 when the response itself reports the failure. */
  readonly status: number;
}

export type CoachApiResult<Data> = { readonly ok: true; readonly data: Data } | CoachApiFailure;

export const COACH_API = '/api/mobile/coach';

/** The error code for a write that is based on an outdated version of its record. */
export const VERSION_CONFLICT = 'DRAFT_VERSION_CONFLICT';

/** Calls the coach endpoints of the web API for the signed-in user and unwraps the response. */
export async function callCoachApi(
  path: string,
  request: WebApiRequest = {},
): Promise<CoachApiResult<unknown>> {
  if (!isSupabaseConfigured) return { ok: false, error: 'supabase_not_configured', status: 0 };
  const signedIn = await requireSession(request.signal);
  if (!signedIn.ok) return { ok: false, error: signedIn.error, status: signedIn.status };
  const result = await fetchWebApi(path, request);
  if (!result.ok) return { ok: false, error: result.error, status: result.status };
  const { ok, data, error } = fieldsOf(result.data);
  if (ok) return { ok: true, data };
  return { ok: false, error: textOf(error) || 'request_failed', status: 400 };
}

/**
 * Loads a record. A response without a record, or one for which `read` returns undefined, is a
 * failure, because there would be nothing to show.
 */
export async function readCoachRecord<Data>(
  read: (response: Fields) => Data | undefined,
  path: string,
  request?: WebApiRequest,
): Promise<CoachApiResult<Data>> {
  const result = await callCoachApi(path, request);
  if (!result.ok) return result;
  const isRecord = typeof result.data === 'object' && result.data !== null;
  const data = isRecord ? read(fieldsOf(result.data)) : undefined;
  if (data === undefined) return { ok: false, error: 'COACH_RESPONSE_INVALID', status: 502 };
  return { ok: true, data };
}

interface CoachWrite extends Omit<WebApiRequest, 'method' | 'body'> {
  method: 'POST' | 'PUT' | 'PATCH' | 'DELETE';
  /** Sent as JSON. */
  body?: object;
  /** The records that this write changes; screens that show them reload. */
  changes?: ChangedRecords;
}

/** Changes a record. The write counts as successful even if the response contains no record. */
export async function writeCoachRecord<Data>(
  read: (response: Fields) => Data,
  path: string,
  { body, changes, ...request }: CoachWrite,
): Promise<CoachApiResult<Data>> {
  const result = await callCoachApi(path, { ...request, body: body && JSON.stringify(body) });
  if (changes) recordChanges.notify(changes);
  return result.ok ? { ok: true, data: read(fieldsOf(result.data)) } : result;
}

/** For writes whose response contains nothing that the app needs. */
export const ignoreResponse = (): void => undefined;
