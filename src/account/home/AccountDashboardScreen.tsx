/*
 * Builds the account home from sections that depend on who is looking: a guest, a learner or a
 * coach. The figures are loaded once here and shared by the profile card and the rewards section.
 * Some rows open their page through `openFromHome`, which also tracks the press, while settings,
 * legal and about navigate directly.
 */
import { useI18n } from '@/i18n/I18nProvider';
import type { ScreenProps } from '@/navigation/routes';
import { getMobileAppVersion } from '@/runtime/config/mobileAppVersion';
import { useAuth } from '@/session/AuthProvider';

import { AccountRow } from '../AccountRow';
import { AccountScreen } from '../AccountScreen';
import { AccountSection } from '../AccountSection';
import { openFromHome } from './openFromHome';
import { ProfileCard } from './ProfileCard';
import { RewardsSection } from './RewardsSection';
import { SignOutCard } from './SignOutCard';
import { useAccountBootstrap } from './useAccountBootstrap';

/**
 * Prefix of most text keys on this page. The full keys are put together at runtime, for example
 * `navigation.account` and `.wallet`, so a search for the whole key does not lead here.
 */
const TEXTS = 'navigation.account';

/** The first page of the account tab, which guests can also see. */
export function AccountDashboardScreen({
  navigation,
}: ScreenProps<'AccountTab', 'ProfileDashboard'>) {
  const { t } = useI18n();
  const { user, role } = useAuth();
  // Runs for guests too, because a hook can't be called conditionally; they simply get no data.
  const home = useAccountBootstrap();
  const isCoach = role === 'coach';
  // `RewardsSection` receives the result of the hook by spreading, so the names returned there
  // must match its props. The profile row and the sign-out card require a user, whereas the wallet
  // row looks at the role alone.
  return (
    <AccountScreen>
      <ProfileCard account={home.bootstrap?.account} />
      {user ? <RewardsSection {...home} isCoach={isCoach} /> : null}
      <AccountSection title={t(`${TEXTS}.${isCoach ? 'sectionCoachAccount' : 'sectionAccount'}`)}>
        {user ? (
          <AccountRow
            icon="person-outline"
            onPress={() => openFromHome('edit_profile')}
            subtitle={t(`${TEXTS}.${isCoach ? 'coachAccountProfileSubtitle' : 'profileSubtitle'}`)}
            title={t(`${TEXTS}.profile`)}
          />
        ) : null}
        {isCoach ? (
          <AccountRow
            icon="wallet-outline"
            onPress={() => openFromHome('wallet')}
            subtitle={t(`${TEXTS}.walletSubtitle`)}
            title={t(`${TEXTS}.wallet`)}
          />
        ) : null}
        <AccountRow
          icon="options-outline"
          onPress={() => navigation.navigate('Settings')}
          subtitle={t(`${TEXTS}.settingsSubtitle`)}
          title={t(`${TEXTS}.settings`)}
        />
      </AccountSection>
      <AccountSection title={t(`${TEXTS}.sectionSafety`)}>
        <AccountRow
          icon="shield-checkmark-outline"
          onPress={() => navigation.navigate('LegalHub')}
          subtitle={t(`${TEXTS}.legalSubtitle`)}
          title={t(`${TEXTS}.legal`)}
        />
      </AccountSection>
      {user ? <SignOutCard /> : null}
      <AccountSection title={t('navigation.settings.aboutTitle')}>
        <AccountRow
          icon="information-circle-outline"
          onPress={() => navigation.navigate('AboutTarnova')}
          subtitle={`${t('navigation.about.version')} ${getMobileAppVersion()}`}
          title={t('navigation.about.title')}
        />
      </AccountSection>
    </AccountScreen>
  );
}
