/*
 * Loads one coach and puts the hero, four sections, booking bar, media viewer and report dialog
 * together on one page. The coach's record comes from one hook, whose update function is handed to
 * the hooks for certificate pictures and reviews. Another hook supplies what the buttons do. The
 * screen itself keeps only two pieces of view state, the expanded biography and the open media
 * item, and reports views and presses as events. Until there is a record, a skeleton or an error
 * takes the place of the page.
 */
import { useEffect, useState } from 'react';

import type { ScreenProps } from '@/navigation/routes';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';
import { AppScreen } from '@/ui/layout/AppScreen';
import { MediaViewer } from '@/ui/overlays/MediaViewer';

import { SkeletonList } from '../common/SkeletonList';
import { BookingBar } from './BookingBar';
import { CoachLoadError } from './CoachLoadError';
import { CredentialsSection } from './credentials/CredentialsSection';
import { useCertificateImages } from './credentials/useCertificateImages';
import { HeroCard } from './hero/HeroCard';
import { sortCoachDetailMedia } from './media/gallery';
import { MediaPage } from './media/MediaPage';
import { OverviewSection } from './overview/OverviewSection';
import { resolveCoachDetailPrimaryAction } from './primaryAction';
import { ReviewReportModal } from './reviews/ReviewReportModal';
import { ReviewsSection } from './reviews/ReviewsSection';
import { useCoachReviews } from './reviews/useCoachReviews';
import { useReviewReport } from './reviews/useReviewReport';
import { coachDetailSectionKeys } from './sections/detailSections';
import { SectionedPage } from './sections/SectionedPage';
import { TeachingSection } from './TeachingSection';
import { useCoachActions } from './useCoachActions';
import { useCoachDetail } from './useCoachDetail';

/** A coach's public page, with everything that a learner needs to know before booking. */
export function CoachDetailFeatureScreen({
  navigation,
  route: { params },
}: ScreenProps<'SearchTab' | 'SavedTab', 'CoachDetail'>) {
  const { id } = params;
  // Loading can be true while a coach is already present, so the two have to be checked together
  // below.
  const { loading, data: coach, error, retry, update } = useCoachDetail(params);
  const actions = useCoachActions(navigation, params);
  // Stored here, so that expanded texts stay expanded when the page reloads in another language.
  const [bioExpanded, setBioExpanded] = useState(false);
  // Null means that the viewer is closed. Otherwise this is a position in the sorted media list,
  // where 0 is a valid value for the first item.
  const [previewIndex, setPreviewIndex] = useState<number | null>(null);
  // These hooks stay above the early returns, because React needs the same hooks in the same order
  // on every render, including those without a coach.
  const images = useCertificateImages(id, update);
  const reviews = useCoachReviews(id, update);
  const report = useReviewReport();

  // Nothing is sent before the coach has loaded. The effect depends on the coach object, not on
  // the id in the route.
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

  // The skeleton appears only when there is nothing to show yet. During a reload the present page
  // stays mounted, which keeps its scroll position and open parts.
  if (loading && !coach) {
    return (
      <AppScreen>
        <SkeletonList />
      </AppScreen>
    );
  }
  // Loading has ended without a coach. The error can be undefined here, which the error view takes
  // to mean that the coach was not found.
  if (!coach) return <CoachLoadError error={error} onRetry={retry} />;

  // The hero card, the press handler and the viewer must all use this one sorted list, since they
  // exchange only positions in it. With the unsorted list, a press could open a different item.
  const media = sortCoachDetailMedia(coach.media);
  // A pending price is passed on as needing confirmation. The result sets the bar's label and is
  // also given to the handler, so what the button says and does cannot differ.
  const action = resolveCoachDetailPrimaryAction({
    requiresPriceConfirmation: coach.pricingPending,
    hasAvailability: coach.ctaState.hasAvailability,
  });
  // Receives a position in the sorted list, records the kind of item found there, and then opens
  // the viewer by setting that position.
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
            onSave={actions.save}
            onShare={() => actions.share(coach)}
            saved={actions.saved}
            saving={actions.saving}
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
              onReport={(reviewId) => actions.asUser(() => report.open(reviewId))}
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
      <MediaViewer
        initialIndex={previewIndex}
        items={media}
        onClose={() => setPreviewIndex(null)}
        renderItem={(item, isCurrent) => <MediaPage isCurrent={isCurrent} media={item} />}
      />
      <ReviewReportModal report={report} />
    </AppScreen>
  );
}
