import { useCallback, useEffect, useRef, useState } from 'react';

import { fetchCoachReviews } from '@/orders/ordersService';
import type { CoachReview } from '@/orders/reviewRecords';

import { fetchReviewInsights } from '../coachOperationsApi';
import type { ReviewInsights } from '../records/insightsRecord';

interface ReviewsState {
  reviews: CoachReview[];
  insights?: ReviewInsights | undefined;
  /** Nothing, too, while a load runs that the coach has not asked for. */
  run?: 'loading' | 'refreshing' | undefined;
  /** Why the reviews could not be loaded; the insights fail in silence. */
  error?: string | undefined;
}

/** The coach's reviews and what they add up to. A failed load keeps what there is. */
export function useCoachReviews() {
  const [state, setState] = useState<ReviewsState>({ reviews: [], run: 'loading' });
  const loads = useRef(0);

  const load = useCallback(async (run: ReviewsState['run']) => {
    loads.current += 1;
    const number = loads.current;
    setState((held) => ({ ...held, run: run ?? held.run, error: undefined }));
    const [reviews, insights] = await Promise.all([fetchCoachReviews(), fetchReviewInsights()]);
    if (number !== loads.current) return;
    setState((held) => ({
      reviews: reviews.ok ? reviews.data.items : held.reviews,
      insights: insights.ok ? insights.data : held.insights,
      error: reviews.ok ? undefined : reviews.error,
    }));
  }, []);

  useEffect(() => {
    const opening = setTimeout(() => void load('loading'), 0);
    return () => clearTimeout(opening);
  }, [load]);

  return {
    ...state,
    load: () => void load('loading'),
    refresh: () => void load('refreshing'),
    reloadQuietly: () => void load(undefined),
  };
}
