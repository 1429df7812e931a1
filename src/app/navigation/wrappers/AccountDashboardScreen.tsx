import { useI18n } from '@/i18n/I18nProvider';
import { AccountDashboardPage } from '@/navigation/notYetBuilt';
import { navigateToAuth } from '@/navigation/rootNavigation';
import type { AuthRedirect } from '@/navigation/routes';
import { useAuth } from '@/session/AuthProvider';

const BACK_HERE: AuthRedirect = {
  screen: 'Main',
  params: { screen: 'AccountTab', params: { screen: 'ProfileDashboard' } },
};

/** Until there is a dashboard, its place offers what people cannot do without. */
export function AccountDashboardScreen() {
  const { t } = useI18n();
  const { user, signOut } = useAuth();
  const action = user
    ? { label: t('common.logout'), onPress: () => void signOut().catch(() => undefined) }
    : { label: t('common.loginOrRegister'), onPress: () => navigateToAuth(BACK_HERE) };
  return <AccountDashboardPage action={action} />;
}
