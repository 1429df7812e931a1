/*
 * Loads further pages of a coach's reviews and reports single reviews. Reading never fails for the
 * caller, because a failed request is treated like a response without fields, whereas reporting
 * returns its failure.
 */
import { countOf, numberOf } from '@/domain/fields';
import type { Locale } from '@/i18n/locales';
import { type ApiResult, callApi, unwrap } from '@/runtime/network/apiClient';
import { queryOf } from '@/runtime/network/webUrls';

import type { CoachReviewsPage } from '../coachDetailTypes';
import { readReviews, REVIEW_PAGE_SIZE } from '../records/coachReviews';

/** Loads one page of a coach's reviews. On failure, returns a page without reviews. */
export async function fetchMobileCoachReviewsPage(
  coachId: string,
  locale: Locale,
  page: number,
  pageSize = REVIEW_PAGE_SIZE,
): Promise<CoachReviewsPage> {
  const query = queryOf({ locale, reviewsOnly: 1, reviewPage: page, reviewPageSize: pageSize });
  const result = await callApi(`/api/coaches/${encodeURIComponent(coachId)}?${query}`, {
    policy: { requiresSession: false },
  });
  const fields = result.ok ? result.data : {};
  // The server's page number and size take precedence over the requested ones, which remain the
  // fallback when a field is missing or the request failed.
  const shown = {
    page: numberOf(fields.reviewPage) ?? page,
    pageSize: numberOf(fields.reviewPageSize) ?? pageSize,
    total: countOf(fields.reviewTotal),
  };
  // With 13 reviews and a size of 6, page 2 gives 12 < 13, so another page follows; page 3 gives
  // 18 and is the last.
  const hasMore = shown.page * shown.pageSize < shown.total;
  return { reviews: readReviews(fields.reviews), ...shown, hasMore };
}

export async function reportMobileReview(reviewId: string, reasonCode: string): Promise<ApiResult> {
  const path = `/api/mobile/reviews/${encodeURIComponent(reviewId)}/report`;
  // Also turns a delivered response whose body says `ok: false` into a failure.
  return unwrap(await callApi(path, { method: 'POST', body: { reasonCode } }));
}
