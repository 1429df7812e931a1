import { countOf, type Fields, fieldsOf, numberOf, recordsOf, textOf } from '@/domain/fields';

export interface RatedDimension {
  key: string;
  average: number | null;
  sampleCount: number;
}

/** All scores are out of 10. */
export interface ReviewInsights {
  averageScore: number | null;
  /** The change over 30 days; null when there are too few reviews to compare. */
  trend: { delta: number } | null;
  reviewCount: number;
  pendingReplyCount: number;
  dimensions: RatedDimension[];
  tags: { tag: string; count: number }[];
}

export function readReviewInsights(insights: Fields): ReviewInsights | undefined {
  const reviewCount = numberOf(insights.reviewCount);
  if (reviewCount === undefined) return undefined;
  const delta = numberOf(fieldsOf(insights.trend).delta);
  return {
    averageScore: numberOf(insights.averageScore) ?? null,
    trend: delta === undefined ? null : { delta },
    reviewCount,
    pendingReplyCount: countOf(insights.pendingReplyCount),
    dimensions: recordsOf(insights.dimensions).map(({ key, average, sampleCount }) => ({
      key: textOf(key),
      average: numberOf(average) ?? null,
      sampleCount: countOf(sampleCount),
    })),
    tags: recordsOf(insights.tags).map(({ tag, count }) => ({
      tag: textOf(tag),
      count: countOf(count),
    })),
  };
}
