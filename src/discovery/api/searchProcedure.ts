import { recordsOf, textOf, type Fields } from '@/domain/fields';
import { getSupabase } from '@/runtime/backend/supabaseClient';
import { abortError, delay, inTime } from '@/runtime/network/abortSignals';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';
import { READ_DEADLINE_MS } from '@/runtime/network/requestPolicy';

import type { CoachSearchParams } from '../searchParams';

export const SEARCH_PROCEDURE = 'release069_search_coaches_cursor';
const RETRY_AFTER_MS = 220;

const LOST_CONNECTION = ['network', 'fetch_failed', 'ECONNRESET', 'ETIMEDOUT'];
/** The codes for no available database connection and for a statement timeout. */
const OVERLOADED = ['PGRST003', '57014'];

export function throwIfAborted(signal: AbortSignal): void {
  if (signal.aborted) throw abortError('Search request was cancelled.');
}

const orNull = <Entry>(entries: Entry[]) => (entries.length > 0 ? entries : null);

export function searchArguments(params: CoachSearchParams) {
  const { dateStart, dateEnd } = params;
  return {
    p_locale: params.locale,
    p_q: params.q ?? null,
    p_resort_ids: orNull(params.resortIds),
    p_sport_type: params.sportType ?? null,
    p_coach_level: params.coachLevel ?? null,
    p_language_codes: orNull(params.languageCodes),
    p_language_other_query: params.languageOtherQuery ?? null,
    p_teaching_styles: orNull(params.teachingStyleCodes),
    p_min_price: params.minPrice ?? null,
    p_max_price: params.maxPrice ?? null,
    p_riders: params.riders,
    p_sort: params.sort,
    // A search without dates must leave them out completely.
    ...(dateStart && { p_date_start: dateStart, p_date_end: dateEnd }),
    p_cursor: params.cursor ?? null,
    p_page_size: params.pageSize,
  };
}

/**
 * Calls a database procedure. Returns undefined when it exceeds the deadline for reads; rejects
 * when aborted.
 */
export async function readProcedure(name: string, values: object, signal: AbortSignal) {
  const response = await inTime(signal, READ_DEADLINE_MS, (timed) =>
    getSupabase().rpc(name, values).abortSignal(timed),
  );
  throwIfAborted(signal);
  return response;
}

async function callOnce(params: CoachSearchParams, signal: AbortSignal) {
  const response = await readProcedure(SEARCH_PROCEDURE, searchArguments(params), signal);
  if (!response) return { rows: [], failure: 'network' };
  const { data, error, status } = response;
  if (!error && !Array.isArray(data ?? [])) return { rows: [], failure: 'unknown' };
  // The client reports no code when there was no response at all.
  const failure = error && (textOf(error.code).trim() || (status === 0 ? 'network' : 'unknown'));
  return { rows: recordsOf(data), failure };
}

/**
 * Returns one page of raw search results, or undefined on failure. After a lost connection, it
 * retries once. If that fails, too, or if the server is overloaded, it reports the failure, so that
 * the network recovery loads the search again later.
 */
export async function searchCoachRows(
  params: CoachSearchParams,
  signal: AbortSignal,
): Promise<Fields[] | undefined> {
  let response = await callOnce(params, signal);
  if (response.failure && LOST_CONNECTION.includes(response.failure)) {
    const waited = await delay(RETRY_AFTER_MS, signal).then(
      () => true,
      () => false,
    );
    if (waited) response = await callOnce(params, signal);
  }

  const { rows, failure } = response;
  if (!failure) return rows;
  if ([...LOST_CONNECTION, ...OVERLOADED].includes(failure)) {
    mobileNetworkRuntime.reportTransientServerFailure();
  }
  return undefined;
}
