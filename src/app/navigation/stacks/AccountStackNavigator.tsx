import { createNativeStackNavigator } from '@react-navigation/native-stack';

import { openOrder } from '@/booking/bookingMoves';
import { useI18n } from '@/i18n/I18nProvider';
import { openCoachWorkspace } from '@/navigation/rootNavigation';
import type { TabStacks } from '@/navigation/routes';

import { agreementMoves, launchHubMoves } from '../coachMoves';
import { BackButton } from '../header/BackButton';
import { firstScreenHeader } from '../header/headerOptions';
import {
  AboutTarnovaScreen,
  AccountDashboardScreen,
  AccountDeletionScreen,
  CoachAvailabilityFeatureScreen,
  CoachLaunchHubScreen,
  CoachOnboardingFeatureScreen,
  CoachOrdersScreen,
  CoachPricingFeatureScreen,
  CoachProfileFeatureScreen,
  CoachReviewsFeatureScreen,
  CoachWalletScreen,
  CurrencyScreen,
  EditProfileScreen,
  InviteScreen,
  LanguageScreen,
  LegalHubScreen,
  NotificationCenterScreen,
  NotificationDetailScreen,
  PointsScreen,
  SettingsScreen,
} from '../lazyScreens';
import { coachLayoutIn, stackSettings } from './stackSettings';

const Stack = createNativeStackNavigator<TabStacks['AccountTab']>();

/**
 * The options of a coach's page in the account stack. Its back button opens the coach workspace if
 * there is no page to go back to.
 */
const coachPage =
  (title: string) =>
  ({ navigation }: { navigation: { canGoBack: () => boolean; goBack: () => void } }) => ({
    title,
    headerLeft: () => (
      <BackButton
        onPress={() => (navigation.canGoBack() ? navigation.goBack() : openCoachWorkspace())}
      />
    ),
  });

export function AccountStackNavigator() {
  const { t } = useI18n();
  return (
    <Stack.Navigator {...stackSettings}>
      <Stack.Screen
        component={AccountDashboardScreen}
        name="ProfileDashboard"
        options={firstScreenHeader}
      />
      <Stack.Screen
        component={EditProfileScreen}
        name="EditProfile"
        options={{ title: t('navigation.editProfile.title') }}
      />
      <Stack.Screen
        component={LanguageScreen}
        name="Language"
        options={{ title: t('navigation.language.title') }}
      />
      <Stack.Screen
        component={CurrencyScreen}
        name="Currency"
        options={{ title: t('navigation.currency.title') }}
      />
      <Stack.Screen
        component={SettingsScreen}
        name="Settings"
        options={{ title: t('navigation.settings.title') }}
      />
      <Stack.Screen
        component={AboutTarnovaScreen}
        name="AboutTarnova"
        options={{ title: t('navigation.about.title') }}
      />
      <Stack.Screen
        component={AccountDeletionScreen}
        name="DeleteAccount"
        options={{ title: t('navigation.settings.deleteAccountTitle') }}
      />
      <Stack.Screen
        component={LegalHubScreen}
        name="LegalHub"
        options={{ title: t('navigation.legalHub.title') }}
      />
      <Stack.Screen
        component={PointsScreen}
        name="Points"
        options={{ title: t('navigation.points.title') }}
      />
      <Stack.Screen
        component={InviteScreen}
        name="Invite"
        options={{ title: t('navigation.invite.title') }}
      />
      <Stack.Screen
        component={NotificationCenterScreen}
        name="NotificationCenter"
        options={{ title: t('navigation.notifications.title') }}
      />
      <Stack.Screen
        component={NotificationDetailScreen}
        name="NotificationDetail"
        options={{ title: t('navigation.settings.notificationsTitle') }}
      />
      <Stack.Group screenLayout={coachLayoutIn('AccountTab')}>
        <Stack.Screen name="CoachOnboarding" options={coachPage(t('navigation.coach.onboarding'))}>
          {({ navigation }) => (
            <CoachOnboardingFeatureScreen
              {...agreementMoves}
              onDone={() => {
                // Closes the submitted application in this tab, too.
                navigation.popToTop();
                openCoachWorkspace();
              }}
            />
          )}
        </Stack.Screen>
        <Stack.Screen name="CoachDashboard" options={{ title: t('navigation.coach.dashboard') }}>
          {({ navigation }) => (
            <CoachLaunchHubScreen
              {...launchHubMoves((name) => navigation.navigate(name))}
              openOrders={() => navigation.navigate('CoachOrders')}
              openWallet={() => navigation.navigate('CoachWallet')}
            />
          )}
        </Stack.Screen>
        <Stack.Screen
          name="CoachAvailability"
          options={coachPage(t('navigation.coach.availability'))}
        >
          {() => <CoachAvailabilityFeatureScreen openOrder={openOrder} />}
        </Stack.Screen>
        <Stack.Screen
          component={CoachPricingFeatureScreen}
          name="CoachPricing"
          options={coachPage(t('navigation.coach.pricing'))}
        />
        <Stack.Screen
          component={CoachOrdersScreen}
          name="CoachOrders"
          options={{ title: t('navigation.coach.orders') }}
        />
        <Stack.Screen
          component={CoachWalletScreen}
          name="CoachWallet"
          options={{ title: t('navigation.coach.wallet') }}
        />
        <Stack.Screen
          component={CoachReviewsFeatureScreen}
          name="CoachReviews"
          options={{ title: t('navigation.coach.reviews') }}
        />
        <Stack.Screen
          component={CoachProfileFeatureScreen}
          name="CoachProfileManagement"
          options={coachPage(t('navigation.coach.profile'))}
        />
      </Stack.Group>
    </Stack.Navigator>
  );
}
