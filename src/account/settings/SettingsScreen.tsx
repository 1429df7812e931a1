/*
 * Lists the settings as rows, of which language, currency and account deletion lead to screens of
 * their own. The screen changes no setting itself: locale, currency and user come from hooks, and
 * the first two rows show the value in force as their subtitle.
 */
import { useCurrency } from '@/i18n/CurrencyProvider';
import { useI18n } from '@/i18n/I18nProvider';
import { labelled } from '@/i18n/labelled';
import type { ScreenProps } from '@/navigation/routes';
import { useAuth } from '@/session/AuthProvider';

import { AccountRow } from '../AccountRow';
import { AccountScreen } from '../AccountScreen';
import { AccountSection } from '../AccountSection';
import { NotificationSettings } from './NotificationSettings';

/** Language and currency for everybody; notifications and account deletion for signed-in users. */
export function SettingsScreen({ navigation }: ScreenProps<'AccountTab', 'Settings'>) {
  const { locale, t } = useI18n();
  const { currency } = useCurrency();
  // Without a user the whole lower part is left out. `NotificationSettings` needs a user's id, and
  // its hooks for push and preferences do not run until it is mounted.
  const { user } = useAuth();
  // Puts the translated "current" prefix before the name of a choice. The names use the same keys
  // as the options on the language and currency screens, so a choice reads the same in both
  // places.
  const current = (choice: string) =>
    labelled(locale, t('navigation.settings.currentPrefix'), choice);
  return (
    <AccountScreen introduction={t('navigation.settings.description')}>
      <AccountSection title={t('navigation.settings.preferencesTitle')}>
        <AccountRow
          icon="language-outline"
          onPress={() => navigation.navigate('Language')}
          subtitle={current(t(`language.${locale}`))}
          title={t('language.label')}
        />
        <AccountRow
          icon="cash-outline"
          onPress={() => navigation.navigate('Currency')}
          subtitle={current(t(`currency.${currency}`))}
          title={t('currency.label')}
        />
      </AccountSection>
      {user ? (
        <>
          <NotificationSettings userId={user.id} />
          <AccountSection title={t('navigation.settings.accountSecurityTitle')}>
            <AccountRow
              icon="person-remove-outline"
              onPress={() => navigation.navigate('DeleteAccount')}
              subtitle={t('navigation.settings.deleteAccountSubtitle')}
              title={t('navigation.settings.deleteAccountTitle')}
              tone="danger"
            />
          </AccountSection>
        </>
      ) : null}
    </AccountScreen>
  );
}
