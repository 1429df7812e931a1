import { createNativeStackNavigator } from '@react-navigation/native-stack';

import { useI18n } from '@/i18n/I18nProvider';
import type { TabStacks } from '@/navigation/routes';

import { firstScreenHeader } from '../header/headerOptions';
import { BookingWizardScreen, CoachDetailScreen, SavedListScreen } from '../lazyScreens';
import { stackSettings } from './stackSettings';

const Stack = createNativeStackNavigator<TabStacks['SavedTab']>();

export function SavedStackNavigator() {
  const { t } = useI18n();
  return (
    <Stack.Navigator {...stackSettings}>
      <Stack.Screen component={SavedListScreen} name="SavedList" options={firstScreenHeader} />
      <Stack.Screen
        component={CoachDetailScreen}
        name="CoachDetail"
        options={{ title: t('navigation.coachDetail.title') }}
      />
      <Stack.Screen
        component={BookingWizardScreen}
        name="BookingWizard"
        options={{ title: t('navigation.booking.title') }}
      />
    </Stack.Navigator>
  );
}
