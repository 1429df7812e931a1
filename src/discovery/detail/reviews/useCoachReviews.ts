import { useState } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';
import { useToast } from '@/ui/overlays/ToastProvider';

import { fetchMobileCoachReviewsPage } from '../../api/coachReviewsApi';
import type { MobileCoachDetail } from '../../coachDetailTypes';
import type { ChangeCoach } from '../useCoachDetail';
import { withReviewsPage } from './reviewRules';

/** Controls how many of a coach's reviews are shown, and loads more of them. */
export function useCoachReviews(coachId: string, change: ChangeCoach) {
  const { locale, t } = useI18n();
  const { show } = useToast();
  const [expanded, setExpanded] = useState(false);
  const [loading, setLoading] = useState(false);

  async function loadMoreReviews({ page, pageSize }: MobileCoachDetail['reviewsSummary']) {
    setLoading(true);
    const next = await fetchMobileCoachReviewsPage(coachId, locale, page + 1, pageSize);
    setLoading(false);
    if (next.reviews.length === 0) return show(t('search.detailReviewsLoadFailed'), 'error');
    setExpanded(true);
    change(
      (coach) => coach && { ...coach, reviewsSummary: withReviewsPage(coach.reviewsSummary, next) },
    );
  }

  /**
   * Each call shows more: first all loaded reviews, then one page at a time. At the end of the
   * list, it collapses to the first review.
   */
  function showMore(summary: MobileCoachDetail['reviewsSummary']) {
    if (loading) return;
    if (expanded && summary.hasMore) return void loadMoreReviews(summary);
    trackMobileEvent('coach_detail_reviews_toggle', { coachId, expanded: !expanded });
    setExpanded(!expanded);
  }

  return { expanded, loading, showMore };
}

export type CoachReviews = ReturnType<typeof useCoachReviews>;
