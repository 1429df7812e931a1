import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { NotificationOptInCard } from '@/notifications/NotificationOptInCard';
import { createStyles } from '@/ui/createStyles';
import { AppScreen } from '@/ui/layout/AppScreen';
import { LoadFailure } from '@/ui/states/LoadFailure';
import { LoadingBlocks } from '@/ui/states/LoadingBlocks';
import { Notice } from '@/ui/states/Notice';

import type { DashboardActions } from './dashboardActions';
import { DashboardHeader } from './DashboardHeader';
import { NextActionCard } from './NextActionCard';
import { OperationsOverview } from './OperationsOverview';
import { QuickActions } from './QuickActions';
import { SummaryStrip } from './SummaryStrip';
import { TodayLessons } from './TodayLessons';
import { useCoachOperations } from './useCoachOperations';

interface CoachOperationsScreenProps extends DashboardActions {
  certificationReviewPending: boolean;
}

/** The workspace of a coach who can be booked: next action, pending tasks and business figures. */
export function CoachOperationsScreen({
  certificationReviewPending,
  ...actions
}: CoachOperationsScreenProps) {
  const { t } = useI18n();
  const styles = useStyles();
  const { record, loading, failed, retry } = useCoachOperations();
  if (!record) {
    return loading ? <LoadingBlocks heights={[150, 180, 160]} /> : <LoadFailure onRetry={retry} />;
  }

  return (
    <AppScreen onRefresh={retry} padded={false} refreshing={loading} style={styles.page}>
      <DashboardHeader record={record} />
      {failed ? (
        <View aria-live="assertive" role="alert">
          <Notice
            action={{ label: t('common.retry'), onPress: retry }}
            icon="cloud-offline-outline"
            text={t('coachOperations.partialError')}
            tone="warning"
          />
        </View>
      ) : null}
      <NextActionCard actions={actions} record={record} />
      <SummaryStrip actions={actions} record={record} />
      <NotificationOptInCard audience="coach" compact dismissKey="coach-workspace" />
      <TodayLessons actions={actions} record={record} />
      <OperationsOverview actions={actions} onRetry={retry} record={record} />
      <QuickActions actions={actions} certificationReviewPending={certificationReviewPending} />
    </AppScreen>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  page: { gap: spacing.space4, padding: spacing.space4 },
}));
