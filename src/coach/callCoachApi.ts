import { type Fields, fieldsOf } from '@/domain/fields';
import {
  apiFailure,
  type ApiRequest,
  type ApiResult,
  callApi,
  mapData,
  parseData,
  unwrap,
} from '@/runtime/network/apiClient';

export const COACH_API = '/api/mobile/coach';

/** The error code for a write that is based on an outdated version of its record. */
export const VERSION_CONFLICT = 'DRAFT_VERSION_CONFLICT';

const INVALID_RESPONSE = apiFailure('COACH_RESPONSE_INVALID', 502);

/** Calls the coach endpoints of the web API. */
export async function callCoachApi(path: string, request?: ApiRequest): Promise<ApiResult> {
  return unwrap(await callApi(path, request));
}

/**
 * Loads a record. A response without a record, or one for which `read` returns undefined, is a
 * failure, because there would be nothing to show.
 */
export async function readCoachRecord<Data>(
  read: (response: Fields) => Data | undefined,
  path: string,
  request?: ApiRequest,
): Promise<ApiResult<Data>> {
  const parse = (data: unknown) =>
    typeof data === 'object' && data ? read(fieldsOf(data)) : undefined;
  return parseData(await callCoachApi(path, request), parse, INVALID_RESPONSE);
}

interface CoachWrite extends ApiRequest {
  method: 'POST' | 'PUT' | 'PATCH' | 'DELETE';
}

/** Changes a record. The write counts as successful even if the response contains no record. */
export async function writeCoachRecord<Data>(
  read: (response: Fields) => Data,
  path: string,
  request: CoachWrite,
): Promise<ApiResult<Data>> {
  return mapData(await callCoachApi(path, request), (data) => read(fieldsOf(data)));
}

/** For writes whose response contains nothing that the app needs. */
export const ignoreResponse = (): void => undefined;
