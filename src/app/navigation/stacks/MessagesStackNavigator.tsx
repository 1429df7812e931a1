import { createNativeStackNavigator } from '@react-navigation/native-stack';

import { useI18n } from '@/i18n/I18nProvider';
import type { TabStacks } from '@/navigation/routes';

import { firstScreenHeader } from '../header/headerOptions';
import { MessageOrderDetailScreen, ThreadDetailScreen, ThreadListScreen } from '../lazyScreens';
import { stackSettings } from './stackSettings';

const Stack = createNativeStackNavigator<TabStacks['MessagesTab']>();

export function MessagesStackNavigator() {
  const { t } = useI18n();
  return (
    <Stack.Navigator {...stackSettings}>
      <Stack.Screen component={ThreadListScreen} name="ThreadList" options={firstScreenHeader} />
      <Stack.Screen
        component={ThreadDetailScreen}
        name="ThreadDetail"
        options={{ title: t('navigation.threadDetail.title') }}
      />
      <Stack.Screen
        component={MessageOrderDetailScreen}
        // Another order opens above this one, which may contain an unsent text.
        getId={({ params }) => params.id}
        name="OrderDetail"
        options={{ title: t('navigation.orderDetail.title') }}
      />
    </Stack.Navigator>
  );
}
