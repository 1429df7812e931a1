import { recordsOf, textOf, type Fields } from '@/domain/fields';
import { getSupabase } from '@/runtime/backend/supabaseClient';
import { abortError, delay, inTime } from '@/runtime/network/abortSignals';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';
import { READ_DEADLINE_MS } from '@/runtime/network/requestPolicy';

import type { CoachSearchParams } from '../searchParams';

export const SEARCH_PROCEDURE = 'release069_search_coaches_cursor';
const RETRY_AFTER_MS = 220;

const LOST_CONNECTION = ['network', 'fetch_failed', 'ECONNRESET', 'ETIMEDOUT'];
/** No database connection in time, and a statement that took too long. */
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
    // A search without dates does not name them at all.
    ...(dateStart && { p_date_start: dateStart, p_date_end: dateEnd }),
    p_cursor: params.cursor ?? null,
    p_page_size: params.pageSize,
  };
}

/** A procedure's answer; nothing when it takes longer than any read may. Fails when aborted. */
export async function readProcedure(name: string, values: object, signal: AbortSignal) {
  const answer = await inTime(signal, READ_DEADLINE_MS, (timed) =>
    getSupabase().rpc(name, values).abortSignal(timed),
  );
  throwIfAborted(signal);
  return answer;
}

async function callOnce(params: CoachSearchParams, signal: AbortSignal) {
  const answer = await readProcedure(SEARCH_PROCEDURE, searchArguments(params), signal);
  if (!answer) return { rows: [], failure: 'network' };
  const { data, error, status } = answer;
  if (!error && !Array.isArray(data ?? [])) return { rows: [], failure: 'unknown' };
  // The client names no code when no response came at all.
  const failure = error && (textOf(error.code).trim() || (status === 0 ? 'network' : 'unknown'));
  return { rows: recordsOf(data), failure };
}

/**
 * One page of a search as the server gives it, or nothing when it fails. A lost connection gets a
 * second chance at once, and a network recovery round later, as an overloaded server does.
 */
export async function searchCoachRows(
  params: CoachSearchParams,
  signal: AbortSignal,
): Promise<Fields[] | undefined> {
  let answer = await callOnce(params, signal);
  if (answer.failure && LOST_CONNECTION.includes(answer.failure)) {
    const waited = await delay(RETRY_AFTER_MS, signal).then(
      () => true,
      () => false,
    );
    if (waited) answer = await callOnce(params, signal);
  }

  const { rows, failure } = answer;
  if (!failure) return rows;
  if ([...LOST_CONNECTION, ...OVERLOADED].includes(failure)) {
    mobileNetworkRuntime.reportTransientServerFailure();
  }
  return undefined;
}
