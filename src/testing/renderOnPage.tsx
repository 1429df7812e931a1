import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import type { ReactElement } from 'react';

import type { Locale } from '@/i18n/locales';

import { renderWithProviders } from './renderWithProviders';

const Stack = createNativeStackNavigator();

/**
 * Renders a component on a page of a navigation container, which components that load records need.
 */
export function renderOnPage(element: ReactElement, options?: { locale: Locale }) {
  return renderWithProviders(
    <NavigationContainer>
      <Stack.Navigator screenOptions={{ headerShown: false }}>
        <Stack.Screen name="Page">{() => element}</Stack.Screen>
      </Stack.Navigator>
    </NavigationContainer>,
    options,
  );
}
