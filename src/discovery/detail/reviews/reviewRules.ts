import { dateTimeFormat } from '@/domain/formatters';
import type { MessageKey } from '@/i18n/catalogs/messageCatalog';
import type { Locale } from '@/i18n/locales';

import {
  type CoachReviewsPage,
  type CoachReviewsSummary,
  REVIEW_DIMENSIONS,
  type ReviewDimension,
} from '../../coachDetailTypes';

/** The lowest score out of 10 that counts as high. */
const HIGH = 8.5;

/** Returns the aspects for which the coach is rated best. */
export function topReviewDimensionKeys(
  averages: CoachReviewsSummary['dimensionAverages'],
  limit = 3,
): ReviewDimension[] {
  const average = (dimension: ReviewDimension) => averages[dimension] ?? 0;
  return REVIEW_DIMENSIONS.filter((dimension) => averages[dimension] !== undefined)
    .sort((a, b) => average(b) - average(a))
    .slice(0, Math.max(0, limit));
}

/** Returns a one-sentence summary of the ratings. */
export function reviewInsight({
  average = 0,
  dimensionAverages: { safety = 0, communication = 0 },
}: Pick<CoachReviewsSummary, 'average' | 'dimensionAverages'>): MessageKey {
  if (safety >= HIGH) return 'search.detailReviewInsightSafety';
  if (communication >= HIGH) return 'search.detailReviewInsightCommunication';
  // The average is out of 5, the other scores are out of 10.
  if (average * 2 >= HIGH) return 'search.detailReviewInsightOverall';
  return 'search.detailReviewInsightBalanced';
}

/** Appends the next page to the current reviews. */
export function withReviewsPage(
  summary: CoachReviewsSummary,
  { reviews, page, pageSize, total, hasMore }: CoachReviewsPage,
): CoachReviewsSummary {
  // The coach was reloaded in the meantime, so this page no longer follows the list.
  if (page !== summary.page + 1) return summary;
  const known = new Set(summary.recent.map(({ id }) => id));
  return {
    ...summary,
    recent: [...summary.recent, ...reviews.filter(({ id }) => !known.has(id))],
    page,
    pageSize,
    hasMore,
    total: total || summary.total,
  };
}

/** Returns month and day, or undefined for an invalid date. */
export function reviewDate(createdAt: string, locale: Locale): string | undefined {
  const date = new Date(createdAt);
  if (Number.isNaN(date.getTime())) return undefined;
  const language = locale === 'en' ? 'en-US' : locale;
  return dateTimeFormat(language, { month: 'short', day: 'numeric' }).format(date);
}
