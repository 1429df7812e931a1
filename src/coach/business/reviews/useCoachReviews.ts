import { useRecord } from '@/navigation/useRecord';
import { fetchCoachReviews } from '@/orders/ordersService';
import type { CoachReview } from '@/orders/reviewRecords';

import { fetchReviewInsights } from '../coachOperationsApi';

const NONE: CoachReview[] = [];
/** A reply is written by the client of the orders. */
const OPTIONS = { changedWith: 'orders' } as const;

/** The coach's reviews and what they add up to. Insights that cannot be loaded are left out. */
export function useCoachReviews() {
  const reviews = useRecord('coach:reviews', fetchCoachReviews, OPTIONS);
  const insights = useRecord('coach:review-insights', fetchReviewInsights, OPTIONS);
  return {
    reviews: reviews.data?.items ?? NONE,
    insights: insights.data,
    loading: reviews.loading,
    error: reviews.error,
    retry: () => {
      reviews.retry();
      insights.retry();
    },
  };
}
