/*
 * Composes the workspace from the bootstrap: the hero comes first, and the sections below depend
 * on the gate and on which data is present. Tasks flow from launchTasks through describeTask into
 * SetupTaskRow, while taskPage picks the action that a press runs. The page holds no data itself;
 * a refresh goes through `onRefresh` to the caller, which passes in a new bootstrap.
 */
import { View } from 'react-native';

import { formatInstant, TIME } from '@/domain/formatters';
import { NO_VALUE } from '@/domain/plainText';
import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { createStyles } from '@/ui/createStyles';
import { AppScreen } from '@/ui/layout/AppScreen';
import { Notice } from '@/ui/states/Notice';

import type { LaunchBootstrap } from '../../launchBootstrapApi';
import { GettingStartedCard } from './GettingStartedCard';
import type { HubActions } from './hubActions';
import { HubHero } from './HubHero';
import { HubQuickActions } from './HubQuickActions';
import { launchTasks, taskPage } from './launchJourney';
import { describeTask } from './setupTask';
import { SetupTaskRow } from './SetupTaskRow';

interface WorkspacePageProps {
  /**
   * `loadedAt` tells a coach under review how recent the status is. If it cannot be formatted,
   * NO_VALUE takes its place.
   */
  bootstrap: LaunchBootstrap & { loadedAt: number };
  actions: HubActions;
  refreshing: boolean;
  onRefresh: () => void;
}

/** The workspace of a coach who cannot take bookings yet. */
export function WorkspacePage({ bootstrap, actions, ...refresh }: WorkspacePageProps) {
  const { t, locale } = useI18n();
  const styles = useStyles();
  // The approval note and the task list depend only on their data and can appear with any gate
  // handled here. The getting-started card needs both the gate "wizard" and a draft at 0, so it
  // disappears once the draft has progress.
  const { gate, draftSummary, approvalReason, readiness } = bootstrap;
  return (
    <AppScreen {...refresh} style={styles.page}>
      <HubHero actions={actions} bootstrap={bootstrap} />
      {gate === 'wizard' && draftSummary.percent === 0 ? <GettingStartedCard /> : null}
      {approvalReason ? (
        <Notice
          icon="information-circle"
          text={approvalReason}
          title={t('coachLaunch.reviewNote')}
          tone="warning"
        />
      ) : null}
      {readiness ? (
        <View style={styles.section}>
          <SectionTitle
            subtitle={t('coachLaunch.setupTasksBody')}
            title={t('coachLaunch.setupTasksTitle')}
          />
          {launchTasks(bootstrap).map((task) => (
            <SetupTaskRow
              key={task.key}
              onPress={actions[taskPage(task.key)]}
              task={describeTask(bootstrap, task)}
            />
          ))}
        </View>
      ) : null}
      {gate === 'approved' ? (
        <View style={styles.section}>
          <SectionTitle title={t('coachLaunch.supplyTools')} />
          <HubQuickActions actions={actions} bootstrap={bootstrap} />
        </View>
      ) : null}
      {gate === 'pending' ? (
        <Notice text={t('coachLaunch.pendingBody')} title={t('coachLaunch.pendingTitle')}>
          <AppText variant="caption">
            {fill(t('coachLaunch.lastLooked'), {
              time: formatInstant(bootstrap.loadedAt, locale, TIME) ?? NO_VALUE,
            })}
          </AppText>
        </Notice>
      ) : null}
      {gate === 'banned' ? (
        <Notice
          text={t('coachLaunch.bannedBody')}
          title={t('coachLaunch.bannedTitle')}
          tone="danger"
        />
      ) : null}
    </AppScreen>
  );
}

/**
 * The extra margin sets titled sections further apart than the page's normal gap does.
 */
const useStyles = createStyles(({ spacing }) => ({
  page: { gap: spacing.space4, paddingTop: spacing.space4 },
  section: { gap: spacing.space3, marginTop: spacing.space2 },
}));
