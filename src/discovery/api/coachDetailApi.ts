import { normalizeParameterizedCoachSearch } from '@/domain/coachSearch';
import { recordsOf, textOf } from '@/domain/fields';
import type { Locale } from '@/i18n/locales';
import type { CoachSearchRouteParams } from '@/navigation/routes';
import { inTime } from '@/runtime/network/abortSignals';
import { callApi } from '@/runtime/network/apiClient';
import { queryOf } from '@/runtime/network/webUrls';

import type { MobileCoachDetail } from '../coachDetailTypes';
import { readCoachDetail } from '../records/coachDetailRecord';
import { REVIEW_PAGE_SIZE } from '../records/coachReviews';
import { searchError, type CoachSearchError } from './searchErrors';

const PAGE_DEADLINE_MS = 12_000;
const PAGE_POLICY = {
  requiresSession: false,
  totalDeadlineMs: PAGE_DEADLINE_MS,
  maxRetries: 0,
  // A failure to load one coach's page must not block requests for others.
  circuitBreaker: 'caller_managed',
} as const;
const PICTURES_DEADLINE_MS = 6_000;

/** If there is neither a coach nor an error, the coach does not exist or has no public page. */
interface CoachDetailResult {
  coach: MobileCoachDetail | null;
  error?: CoachSearchError | undefined;
}

const failed = (error: CoachSearchError): CoachDetailResult => ({ coach: null, error });

/**
 * Loads a coach's page, with the prices and availability for the search from which it was opened.
 */
export async function mobileGetCoachDetail(
  coachId: string,
  locale: Locale,
  search?: CoachSearchRouteParams,
): Promise<CoachDetailResult> {
  if (!isCoachId(coachId)) {
    return failed(searchError('invalid_search_query', 'Search filters are invalid.'));
  }

  const { dateStart, dateEnd } = search ?? {};
  const query = queryOf({
    locale,
    reviewPage: 1,
    reviewPageSize: REVIEW_PAGE_SIZE,
    ...(dateStart && dateEnd && { dateStart, dateEnd }),
  });
  const path = `/api/coaches/${encodeURIComponent(coachId)}?${query}`;
  const result = await callApi(path, { policy: PAGE_POLICY });
  if (!result.ok && result.status === 404) return { coach: null };

  const page = result.ok ? result.data : {};
  const isThatCoach = page.coachId === coachId && textOf(page.publicName).trim() !== '';
  return isThatCoach
    ? { coach: readCoachDetail(page, search, locale) }
    : failed(searchError('query_failed'));
}

/** Ids are validated by the same rule as in searches. */
function isCoachId(id: string): boolean {
  try {
    normalizeParameterizedCoachSearch({ resortIds: [id] });
    return true;
  } catch {
    return false;
  }
}

/**
 * Returns signed addresses for pictures of certificates, keyed by the certification's `displayKey`.
 * Returns none if the request fails or takes too long.
 */
export async function fetchMobileCoachCertificateImageUrls(
  coachId: string,
): Promise<Map<string, string>> {
  const query = queryOf({ coachId, includeCertificates: 1 });
  const policy = { requiresSession: false };
  const result = await inTime(null, PICTURES_DEADLINE_MS, (signal) =>
    callApi(`/api/mobile/coach-signed-assets?${query}`, { signal, policy }),
  );
  const { certificates } = result?.ok ? result.data : {};
  return new Map(
    recordsOf(certificates)
      .map(({ id, fileUrl }): [string, string] => [textOf(id), textOf(fileUrl)])
      .filter(([id, fileUrl]) => id && fileUrl),
  );
}
