import { createNativeStackNavigator } from '@react-navigation/native-stack';

import { useI18n } from '@/i18n/I18nProvider';
import type { RootStackParamList } from '@/navigation/routes';
import { HealthScreen } from '@/session/HealthScreen';
import { LEGAL_TITLES } from '@/session/legal/documentText';
import { LegalScreen } from '@/session/legal/LegalScreen';

import { BackButton } from './header/BackButton';
import { standardHeader } from './header/headerOptions';
import { MainTabs } from './MainTabs';
import { PageFocus } from './PageFocus';
import { backWithin } from './stacks/backWithin';
import { AuthRoute } from './wrappers/AuthRoute';

const Stack = createNativeStackNavigator<RootStackParamList>();

/** Pages with `getComponent` load their code only when they are opened. */
export function RootStack() {
  const { t } = useI18n();
  return (
    <Stack.Navigator
      screenLayout={({ route, children }) =>
        route.name === 'Main' ? children : <PageFocus>{children}</PageFocus>
      }
      screenOptions={standardHeader}
    >
      <Stack.Screen component={MainTabs} name="Main" options={{ headerShown: false }} />
      <Stack.Screen
        getComponent={() => AuthRoute}
        name="Auth"
        options={({ navigation }) => ({
          title: t('common.loginOrRegister'),
          // This screen may have replaced a page that needs a signed-in user. Going back then opens
          // the tabs, which guests can use.
          headerLeft: () => <BackButton onPress={() => backWithin(navigation, 'Main')} />,
        })}
      />
      <Stack.Screen
        getComponent={() => HealthScreen}
        name="Health"
        options={{ title: t('health.title') }}
      />
      <Stack.Screen
        getComponent={() => LegalScreen}
        name="Legal"
        options={({ route }) => ({ title: t(LEGAL_TITLES[route.params?.type ?? 'terms']) })}
      />
    </Stack.Navigator>
  );
}
