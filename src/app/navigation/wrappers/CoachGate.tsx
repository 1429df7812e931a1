import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { redirectTo } from '@/navigation/redirectTo';
import type { TabPage } from '@/navigation/routes';
import { AuthGate } from '@/session/AuthGate';
import { useAuth } from '@/session/AuthProvider';
import { AppScreen } from '@/ui/layout/AppScreen';
import { EmptyState } from '@/ui/states/EmptyState';

import { findCoach } from '../searchMoves';

interface CoachGateProps {
  /** The page to open after a guest has signed in. */
  page: TabPage;
  children: ReactNode;
}

/** The start pages of the workspace, which show learners how to become a coach. */
const OPEN_TO_LEARNERS: TabPage['screen'][] = ['CoachWorkspaceHome', 'CoachDashboard'];

/** Shows its children to coaches only, because a link can open these pages for any user. */
export function CoachGate({ page, children }: CoachGateProps) {
  const { role } = useAuth();
  return (
    <AuthGate redirect={redirectTo(page)}>
      {role === 'coach' || OPEN_TO_LEARNERS.includes(page.screen) ? children : <ForCoachesOnly />}
    </AuthGate>
  );
}

function ForCoachesOnly() {
  const { t } = useI18n();
  return (
    <AppScreen style={styles.page}>
      <EmptyState
        icon="lock-closed-outline"
        actionLabel={t('orders.list.emptyAction')}
        onAction={findCoach}
        title={t('orders.errors.COACH_ROLE_REQUIRED')}
      />
    </AppScreen>
  );
}

const styles = StyleSheet.create({ page: { justifyContent: 'center' } });
