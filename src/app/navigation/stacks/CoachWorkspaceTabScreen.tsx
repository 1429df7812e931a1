import { createNativeStackNavigator } from '@react-navigation/native-stack';

import { openOrder } from '@/booking/bookingMoves';
import { useI18n } from '@/i18n/I18nProvider';
import type { TabStacks } from '@/navigation/routes';

import { agreementMoves, launchHubMoves } from '../coachMoves';
import { firstScreenHeader } from '../header/headerOptions';
import { WorkspaceBackButton } from '../header/WorkspaceBackButton';
import {
  CoachAvailabilityFeatureScreen,
  CoachLaunchHubScreen,
  CoachOnboardingFeatureScreen,
  CoachPricingFeatureScreen,
  CoachProfileFeatureScreen,
  CoachReviewsFeatureScreen,
} from '../lazyScreens';
import { coachLayoutIn, stackSettings } from './stackSettings';

const Stack = createNativeStackNavigator<TabStacks['CoachWorkspaceTab']>();

export function CoachWorkspaceTabScreen() {
  const { t } = useI18n();
  const page =
    (title: string) =>
    ({ navigation }: { navigation: { popToTop: () => void } }) => ({
      title,
      headerLeft: () => <WorkspaceBackButton onPress={navigation.popToTop} />,
    });
  return (
    <Stack.Navigator {...stackSettings} screenLayout={coachLayoutIn('CoachWorkspaceTab')}>
      <Stack.Screen name="CoachWorkspaceHome" options={firstScreenHeader}>
        {({ navigation }) => (
          <CoachLaunchHubScreen {...launchHubMoves((name) => navigation.navigate(name))} />
        )}
      </Stack.Screen>
      <Stack.Screen name="CoachOnboarding" options={page(t('navigation.coach.onboarding'))}>
        {({ navigation }) => (
          <CoachOnboardingFeatureScreen {...agreementMoves} onDone={navigation.popToTop} />
        )}
      </Stack.Screen>
      <Stack.Screen
        component={CoachProfileFeatureScreen}
        name="CoachProfileManagement"
        options={page(t('navigation.coach.profile'))}
      />
      <Stack.Screen name="CoachAvailability" options={page(t('navigation.coach.availability'))}>
        {() => <CoachAvailabilityFeatureScreen openOrder={openOrder} />}
      </Stack.Screen>
      <Stack.Screen
        component={CoachPricingFeatureScreen}
        name="CoachPricing"
        options={page(t('navigation.coach.pricing'))}
      />
      <Stack.Screen
        component={CoachReviewsFeatureScreen}
        name="CoachReviews"
        options={page(t('navigation.coach.reviews'))}
      />
    </Stack.Navigator>
  );
}
