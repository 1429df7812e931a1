import { useI18n } from '@/i18n/I18nProvider';

import type { DashboardActions } from './dashboardActions';
import { TileSection, WorkspaceTool } from './Tiles';

interface QuickActionsProps {
  actions: DashboardActions;
  certificationReviewPending: boolean;
}

export function QuickActions({ actions, certificationReviewPending }: QuickActionsProps) {
  const { t } = useI18n();
  return (
    <TileSection title={t('coachLaunch.supplyTools')}>
      <WorkspaceTool
        icon="person-outline"
        onPress={actions.openProfile}
        title={t('coachLaunch.setupTask.profile.title')}
      />
      <WorkspaceTool
        icon="pricetag-outline"
        onPress={actions.openPricing}
        title={t('coachLaunch.setupTask.pricing.title')}
      />
      <WorkspaceTool
        icon="calendar-outline"
        onPress={actions.openAvailability}
        title={t('coachLaunch.setupTask.availability.title')}
      />
      <WorkspaceTool
        badge={certificationReviewPending ? t('coachLaunch.taskChangeReviewing') : undefined}
        icon="shield-checkmark-outline"
        onPress={actions.openCertification}
        title={t('coachLaunch.setupTask.approval.title')}
      />
    </TileSection>
  );
}
