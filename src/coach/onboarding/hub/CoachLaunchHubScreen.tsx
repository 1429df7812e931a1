/*
 * Chooses what the hub shows from the result of useLaunchHub: placeholders, a failure with a
 * retry, the workspace page, or, for the gate "bookable", the Dashboard that the caller passes in.
 */
import { type ComponentType, Suspense } from 'react';

import { LoadFailure } from '@/ui/states/LoadFailure';
import { LoadingBlocks } from '@/ui/states/LoadingBlocks';

import type { HubActions } from './hubActions';
import { useLaunchHub } from './useLaunchHub';
import { WorkspacePage } from './WorkspacePage';

interface DashboardProps extends Omit<HubActions, 'openOnboarding'> {
  openCertification: () => void;
  certificationReviewPending: boolean;
}

interface CoachLaunchHubScreenProps extends HubActions {
  /** Replaces the hub once the coach can take bookings. */
  Dashboard: ComponentType<DashboardProps>;
}

const BLOCKS = [184, 92, 92];

export function CoachLaunchHubScreen({ Dashboard, ...actions }: CoachLaunchHubScreenProps) {
  const { data: bootstrap, loading, retry } = useLaunchHub();
  // Placeholders appear only while there is no data. During a reload with data at hand, the
  // workspace page stays and gets `refreshing` instead.
  if (!bootstrap && loading) return <LoadingBlocks heights={BLOCKS} />;
  if (!bootstrap) return <LoadFailure onRetry={retry} />;
  if (bootstrap.gate !== 'bookable') {
    return (
      <WorkspacePage
        actions={actions}
        bootstrap={bootstrap}
        onRefresh={retry}
        refreshing={loading}
      />
    );
  }
  // DashboardProps leaves out openOnboarding, so the action is taken from the rest and handed on
  // as openCertification.
  const { openOnboarding, ...passedOn } = actions;
  return (
    <Suspense fallback={<LoadingBlocks heights={BLOCKS} />}>
      <Dashboard
        {...passedOn}
        certificationReviewPending={bootstrap.certificationReviewPending}
        openCertification={openOnboarding}
      />
    </Suspense>
  );
}
