import { createNativeStackNavigator } from '@react-navigation/native-stack';

import { useI18n } from '@/i18n/I18nProvider';
import type { TabStacks } from '@/navigation/routes';

import { BackButton } from '../header/BackButton';
import { firstScreenHeader } from '../header/headerOptions';
import {
  OrderDetailScreen,
  OrdersListScreen,
  OrderSuccessScreen,
  PaymentReturnScreen,
  ReviewScreen,
} from '../lazyScreens';
import { backWithin } from './backWithin';
import { stackSettings } from './stackSettings';

const Stack = createNativeStackNavigator<TabStacks['BookingsTab']>();

export function OrdersStackNavigator() {
  const { t } = useI18n();
  return (
    <Stack.Navigator {...stackSettings}>
      <Stack.Screen component={OrdersListScreen} name="OrdersList" options={firstScreenHeader} />
      <Stack.Screen
        component={OrderDetailScreen}
        // Another order opens above this one, which may contain an unsent text.
        getId={({ params }) => params.id}
        name="OrderDetail"
        options={({ navigation }) => ({
          title: t('navigation.orderDetail.title'),
          headerLeft: () => <BackButton onPress={() => backWithin(navigation, 'OrdersList')} />,
        })}
      />
      <Stack.Screen
        component={ReviewScreen}
        name="Review"
        options={{ title: t('orders.review.title') }}
      />
      <Stack.Screen
        component={PaymentReturnScreen}
        name="PaymentReturn"
        options={{ title: t('navigation.paymentReturn.title') }}
      />
      <Stack.Screen
        component={OrderSuccessScreen}
        name="OrderSuccess"
        options={{ title: t('navigation.paymentReturn.title') }}
      />
    </Stack.Navigator>
  );
}
