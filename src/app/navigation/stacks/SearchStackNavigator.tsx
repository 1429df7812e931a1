import { createNativeStackNavigator } from '@react-navigation/native-stack';

import { useI18n } from '@/i18n/I18nProvider';
import type { TabStacks } from '@/navigation/routes';

import { BackButton } from '../header/BackButton';
import { firstScreenHeader } from '../header/headerOptions';
import {
  BookingWizardScreen,
  CoachDetailScreen,
  SearchEntryScreen,
  SearchResultsScreen,
} from '../lazyScreens';
import { backWithin } from './backWithin';
import { stackSettings } from './stackSettings';

const Stack = createNativeStackNavigator<TabStacks['SearchTab']>();

export function SearchStackNavigator() {
  const { t } = useI18n();
  return (
    <Stack.Navigator {...stackSettings}>
      <Stack.Screen component={SearchEntryScreen} name="SearchEntry" options={firstScreenHeader} />
      <Stack.Screen
        component={SearchResultsScreen}
        name="SearchResults"
        options={({ navigation }) => ({
          title: t('navigation.searchResults.title'),
          headerLeft: () => <BackButton onPress={() => backWithin(navigation, 'SearchEntry')} />,
        })}
      />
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
