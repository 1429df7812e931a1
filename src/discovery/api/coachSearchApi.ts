import { textOf, type Fields } from '@/domain/fields';
import type { Locale } from '@/i18n/locales';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';

import type { CoachSearchItem } from '../coachTypes';
import { readCoachEnrichment } from '../records/coachEnrichment';
import { readCoachSearchItem } from '../records/coachSearchItem';
import {
  tryNormalizeCoachSearchParams,
  type CoachSearchInput,
  type CoachSearchParams,
} from '../searchParams';
import { searchError, type CoachSearchError } from './searchErrors';
import { readProcedure, searchCoachRows, throwIfAborted } from './searchProcedure';

const ENRICHMENT_PROCEDURE = 'release091_get_mobile_coach_search_enrichment';
const MAX_ENRICHED = 50;

/** One page of search results; empty if there is an error. */
export interface CoachSearchResult {
  /** Without duplicates. */
  items: CoachSearchItem[];
  /** The total number of matches on all pages. */
  total: number;
  page: number;
  pageSize: number;
  hasMore: boolean;
  /** The cursor of the next page; present exactly if there is one. */
  nextCursor?: string | undefined;
  error?: CoachSearchError | undefined;
}

/** Rejects only when aborted. All other failures are returned as `error`. */
export async function mobileSearchCoaches(
  input: CoachSearchInput,
  signal: AbortSignal = new AbortController().signal,
): Promise<CoachSearchResult> {
  const { params, error } = tryNormalizeCoachSearchParams(input);
  if (error) return failedPage(params, error);
  try {
    throwIfAborted(signal);
    return await searchPage(params, signal);
  } catch (thrown) {
    if (signal.aborted || (thrown instanceof Error && thrown.name === 'AbortError')) throw thrown;
    mobileNetworkRuntime.reportTransientServerFailure();
    return failedPage(params, searchError('query_failed'));
  }
}

function failedPage(
  { page, pageSize }: CoachSearchParams,
  error: CoachSearchError,
): CoachSearchResult {
  return { items: [], total: 0, page, pageSize, hasMore: false, error };
}

async function searchPage(
  params: CoachSearchParams,
  signal: AbortSignal,
): Promise<CoachSearchResult> {
  const rows = await searchCoachRows(params, signal);
  if (!rows) return failedPage(params, searchError('rpc_failed'));

  const lastRow = rows.at(-1);
  const hasMore = lastRow?.has_more === true;
  const nextCursor = hasMore ? textOf(lastRow.row_cursor) : undefined;
  if (nextCursor === '') {
    mobileNetworkRuntime.reportTransientServerFailure();
    return failedPage(params, searchError('rpc_failed'));
  }

  const items = await readCoaches(rows, params, signal);
  const { page, pageSize } = params;
  const count = Number(rows[0]?.total_count ?? 0);
  const total = Number.isSafeInteger(count) && count >= 0 ? count : items.length;
  return { items, total, page, pageSize, hasMore, nextCursor };
}

async function readCoaches(rows: Fields[], params: CoachSearchParams, signal: AbortSignal) {
  const enrichment = readCoachEnrichment(await fetchEnrichment(rows, params.locale, signal));
  const coaches = new Map<string, CoachSearchItem>();
  for (const row of rows) {
    const coach = readCoachSearchItem(row, enrichment, params);
    if (!coaches.has(coach.coachId)) coaches.set(coach.coachId, coach);
  }
  return [...coaches.values()];
}

/** Failures are ignored, because the page is useful without this data. */
async function fetchEnrichment(
  rows: Fields[],
  locale: Locale,
  signal: AbortSignal,
): Promise<unknown> {
  const ids = new Set(rows.map((row) => textOf(row.user_id).trim()).filter(Boolean));
  if (ids.size === 0) return undefined;
  const names = { p_coach_user_ids: [...ids].slice(0, MAX_ENRICHED), p_locale: locale };
  return (await readProcedure(ENRICHMENT_PROCEDURE, names, signal))?.data;
}
