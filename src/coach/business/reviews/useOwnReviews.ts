import { useRecord } from '@/navigation/useRecord';
import { fetchCoachReviews } from '@/orders/ordersApi';
import type { CoachReview } from '@/orders/reviewRecords';

import { fetchReviewInsights } from '../coachOperationsApi';

const NONE: CoachReview[] = [];
/** Replies are sent through the orders service, which announces changes of orders. */
const OPTIONS = { changedWith: 'orders' } as const;

/** Loads the coach's reviews and their insights. Insights that fail to load are left out. */
export function useOwnReviews() {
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
