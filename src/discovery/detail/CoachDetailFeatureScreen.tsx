import { useEffect, useState } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { navigateToAuth } from '@/navigation/rootNavigation';
import type { ScreenProps } from '@/navigation/routes';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';
import { useAuth } from '@/session/AuthProvider';
import { AppScreen } from '@/ui/AppScreen';
import { ErrorState } from '@/ui/ErrorState';

import { SkeletonList } from '../kit/SkeletonList';
import { useSavedHearts } from '../kit/useSavedHearts';
import { BookingBar } from './BookingBar';
import { useCertificateImages } from './credentials/useCertificateImages';
import { CredentialsSection } from './credentials/CredentialsSection';
import { HeroCard } from './hero/HeroCard';
import { sortCoachDetailMedia } from './media/gallery';
import { MediaPreviewModal } from './media/MediaPreviewModal';
import { OverviewSection } from './overview/OverviewSection';
import { resolveCoachDetailPrimaryAction } from './primaryAction';
import { ReviewReportSheet } from './reviews/ReviewReportSheet';
import { ReviewsSection } from './reviews/ReviewsSection';
import { useCoachReviews } from './reviews/useCoachReviews';
import { useReviewReport } from './reviews/useReviewReport';
import { coachDetailSectionKeys } from './sections/detailSections';
import { SectionedPage } from './sections/SectionedPage';
import { TeachingSection } from './TeachingSection';
import { redirectToCoach, useCoachActions } from './useCoachActions';
import { useCoachDetail } from './useCoachDetail';

const ERRORS = {
  invalid_search_query: 'search.invalidQueryError',
  query_failed: 'search.unavailableError',
  rpc_failed: 'search.unavailableError',
  supabase_not_configured: 'search.unavailableError',
} as const;

/** A coach's public page: everything that a learner asks before booking. */
export function CoachDetailFeatureScreen({
  navigation,
  route: { params },
}: ScreenProps<'SearchTab' | 'SavedTab', 'CoachDetail'>) {
  const { t } = useI18n();
  const { id } = params;
  const isGuest = !useAuth().session;
  const { loading, coach, error, change } = useCoachDetail(params);
  const hearts = useSavedHearts();
  const actions = useCoachActions(navigation, params);
  // What is opened here stays open when the page is loaded again, in another language.
  const [bioExpanded, setBioExpanded] = useState(false);
  const [previewIndex, setPreviewIndex] = useState<number | null>(null);
  const images = useCertificateImages(id, change);
  const reviews = useCoachReviews(id, change);
  const report = useReviewReport();

  const signIn = () => navigateToAuth(redirectToCoach(params));
  const saved = hearts.savedIds.has(id);
  const save = () => {
    trackMobileEvent('coach_detail_save_press', { coachId: id, saved: !saved });
    void hearts.turnHeart(id, redirectToCoach(params));
  };

  useEffect(() => {
    if (!coach) return;
    trackMobileEvent('coach_detail_view', {
      coachId: coach.coachId,
      rating: coach.avgRating,
      reviewCount: coach.reviewsSummary.total,
      certificateCount: coach.trustSummary.verifiedCertificateCount,
      hasAvailability: coach.ctaState.hasAvailability,
    });
  }, [coach]);

  if (loading) {
    return (
      <AppScreen>
        <SkeletonList />
      </AppScreen>
    );
  }
  if (!coach) {
    return (
      <AppScreen>
        <ErrorState
          description={t(error ? ERRORS[error.code] : 'search.detailNotFound')}
          onRetry={() => navigation.replace('CoachDetail', params)}
          title={t('search.detailErrorTitle')}
        />
      </AppScreen>
    );
  }

  const media = sortCoachDetailMedia(coach.media);
  const action = resolveCoachDetailPrimaryAction({
    requiresPriceConfirmation: coach.pricingPending,
    hasAvailability: coach.ctaState.hasAvailability,
  });
  const openMedia = (index: number) => {
    trackMobileEvent('coach_detail_media_press', { coachId: id, kind: media[index]?.kind });
    setPreviewIndex(index);
  };
  return (
    <AppScreen padded={false} scroll={false}>
      <SectionedPage
        hero={
          <HeroCard
            coach={coach}
            media={media}
            onOpenMedia={openMedia}
            onSave={save}
            onShare={() => actions.share(coach)}
            saved={saved}
            saving={hearts.savingIds.has(id)}
          />
        }
        keys={coachDetailSectionKeys(coach.showCertificateSection)}
        onOpenSection={(section) =>
          trackMobileEvent('coach_detail_section_press', { coachId: id, section })
        }
        sections={{
          overview: <OverviewSection coach={coach} search={params.search} />,
          teaching: (
            <TeachingSection
              coach={coach}
              expanded={bioExpanded}
              onToggle={() => setBioExpanded(!bioExpanded)}
            />
          ),
          credentials: <CredentialsSection coach={coach} images={images} />,
          reviews: (
            <ReviewsSection
              onReport={(reviewId) => (isGuest ? signIn() : report.open(reviewId))}
              reportingId={report.busy ? report.reviewId : undefined}
              reviews={reviews}
              summary={coach.reviewsSummary}
            />
          ),
        }}
      />
      <BookingBar
        action={action}
        contacting={actions.contacting}
        onAct={() => actions.act(action, coach)}
        onContact={actions.contact}
        price={coach.contextPrice}
      />
      <MediaPreviewModal
        initialIndex={previewIndex}
        mediaItems={media}
        onClose={() => setPreviewIndex(null)}
      />
      <ReviewReportSheet report={report} />
    </AppScreen>
  );
}
