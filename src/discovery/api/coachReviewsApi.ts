import { countOf, fieldsOf, numberOf, textOf } from '@/domain/fields';
import type { Locale } from '@/i18n/locales';
import { fetchWebApi } from '@/runtime/network/webApiClient';

import type { CoachReviewsPage } from '../coachDetailTypes';
import { readReviews, REVIEW_PAGE_SIZE } from '../records/coachReviews';

/** Loads one page of a coach's reviews. On failure, returns a page without reviews. */
export async function fetchMobileCoachReviewsPage(
  coachId: string,
  locale: Locale,
  page: number,
  pageSize = REVIEW_PAGE_SIZE,
): Promise<CoachReviewsPage> {
  const query = `locale=${encodeURIComponent(locale)}&reviewsOnly=1&reviewPage=${page}&reviewPageSize=${pageSize}`;
  const result = await fetchWebApi(`/api/coaches/${encodeURIComponent(coachId)}?${query}`);
  const fields = fieldsOf(result.ok && result.data);
  const shown = {
    page: numberOf(fields.reviewPage) ?? page,
    pageSize: numberOf(fields.reviewPageSize) ?? pageSize,
    total: countOf(fields.reviewTotal),
  };
  const hasMore = shown.page * shown.pageSize < shown.total;
  return { reviews: readReviews(fields.reviews), ...shown, hasMore };
}

type ReviewReportResult = { ok: true } | { ok: false; error: string };

export async function reportMobileReview(
  reviewId: string,
  reasonCode: string,
): Promise<ReviewReportResult> {
  const path = `/api/mobile/reviews/${encodeURIComponent(reviewId)}/report`;
  const request = { method: 'POST', body: JSON.stringify({ reasonCode }) };
  const result = await fetchWebApi(path, request);
  if (!result.ok) return { ok: false, error: result.error };
  const { ok, error } = fieldsOf(result.data);
  return ok === true ? { ok } : { ok: false, error: textOf(error) || 'REPORT_FAILED' };
}
