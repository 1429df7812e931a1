import { fill } from '@/i18n/fill';
import { type Translate, useI18n } from '@/i18n/I18nProvider';
import { textForCount } from '@/i18n/textForCount';
import { Notice } from '@/ui/states/Notice';

import type { CoachReviewsSummary } from '../../coachDetailTypes';
import { DIMENSION_LABELS } from '../../reviewDimensionLabels';
import { PageSection } from '../sections/PageSection';
import { TextToggle } from '../TextToggle';
import { DimensionRow } from './DimensionRow';
import { ReviewCard } from './ReviewCard';
import { reviewInsight, topReviewDimensionKeys } from './reviewRules';
import type { CoachReviews } from './useCoachReviews';

const SHOWN_AT_FIRST = 2;

interface ReviewsSectionProps {
  summary: CoachReviewsSummary;
  reviews: CoachReviews;
  /** The review for which a report is being sent. */
  reportingId: string | undefined;
  onReport: (reviewId: string) => void;
}

/** The summary and the list of the coach's reviews. */
export function ReviewsSection(props: ReviewsSectionProps) {
  const { locale, t } = useI18n();
  const { summary, reviews, reportingId, onReport } = props;
  const { average = 0, dimensionAverages, hasMore, recent, total } = summary;
  const title = t('search.detailReviewsTitle');
  if (total === 0) {
    const text = t('search.detailNoReviewsBody');
    return (
      <PageSection title={title}>
        <Notice icon="chatbubble-ellipses-outline" text={text} />
      </PageSection>
    );
  }

  const subtitle = textForCount(t, locale, 'search.detailReviewsBody', {
    rating: average.toFixed(1),
    count: total,
  });
  return (
    <PageSection subtitle={subtitle} title={title}>
      <Notice icon="information-circle-outline" text={t(reviewInsight(summary))} />
      {topReviewDimensionKeys(dimensionAverages).map((dimension) => (
        <DimensionRow
          key={dimension}
          label={t(DIMENSION_LABELS[dimension])}
          value={dimensionAverages[dimension]}
        />
      ))}
      {(reviews.expanded ? recent : recent.slice(0, SHOWN_AT_FIRST)).map((review) => (
        <ReviewCard
          key={review.id}
          onReport={() => onReport(review.id)}
          reporting={review.id === reportingId}
          review={review}
        />
      ))}
      {recent.length > SHOWN_AT_FIRST || hasMore ? (
        <TextToggle
          busy={reviews.loading}
          expanded={reviews.expanded}
          label={moreLabel(t, summary, reviews)}
          onPress={() => reviews.showMore(summary)}
        />
      ) : null}
    </PageSection>
  );
}

function moreLabel(
  t: Translate,
  { hasMore, total: count }: CoachReviewsSummary,
  { expanded, loading }: CoachReviews,
): string {
  if (loading) return t('common.loading');
  if (!expanded) return fill(t('search.detailViewMoreReviews'), { count });
  return t(hasMore ? 'search.detailLoadMoreReviews' : 'search.detailHideReviews');
}
