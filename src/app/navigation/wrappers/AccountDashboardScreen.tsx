import { useI18n } from '@/i18n/I18nProvider';
import { AccountDashboardPage } from '@/navigation/notYetBuilt';
import { redirectTo } from '@/navigation/redirectTo';
import { navigateToAuth, openTabPage } from '@/navigation/rootNavigation';
import { useAuth } from '@/session/AuthProvider';
import { SignOutButton } from '@/session/SignOutButton';
import { AppButton } from '@/ui/controls/AppButton';

const BACK_HERE = redirectTo({ tab: 'AccountTab', screen: 'ProfileDashboard' });

/** Until there is a dashboard, its place offers what people cannot do without. */
export function AccountDashboardScreen() {
  const { t } = useI18n();
  const { user } = useAuth();
  return (
    <AccountDashboardPage>
      <AppButton
        label={t('navigation.settings.title')}
        onPress={() => openTabPage({ tab: 'AccountTab', screen: 'Settings' })}
        style={{ marginBottom: 12 }}
        variant="secondary"
      />
      {user ? (
        <SignOutButton />
      ) : (
        <AppButton label={t('common.loginOrRegister')} onPress={() => navigateToAuth(BACK_HERE)} />
      )}
    </AccountDashboardPage>
  );
}
