import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render } from '@testing-library/react-native';

import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';

import { useNetworkForegroundRefresh } from './useNetworkForegroundRefresh';

type Routes = { List: { version: number }; Detail: undefined };
const Stack = createNativeStackNavigator<Routes>();
const navigation = createNavigationContainerRef<Routes>();

async function returnToForeground() {
  mobileNetworkRuntime.setForeground(false);
  mobileNetworkRuntime.setForeground(true);
  await act(async () => undefined);
}

it('calls the latest refresh function, and only while the screen is focused', async () => {
  const refreshed: number[] = [];
  function List({ route }: { route: { params: { version: number } } }) {
    const { version } = route.params;
    useNetworkForegroundRefresh('list', () => refreshed.push(version));
    return null;
  }
  render(
    <NavigationContainer ref={navigation}>
      <Stack.Navigator>
        <Stack.Screen name="List" component={List} initialParams={{ version: 1 }} />
        <Stack.Screen name="Detail">{() => null}</Stack.Screen>
      </Stack.Navigator>
    </NavigationContainer>,
  );
  await returnToForeground();
  act(() => navigation.setParams({ version: 2 }));
  await returnToForeground();
  expect(refreshed).toEqual([1, 2]);

  act(() => navigation.navigate('Detail'));
  await returnToForeground();
  expect(refreshed).toHaveLength(2);

  act(() => navigation.goBack());
  await returnToForeground();
  expect(refreshed).toEqual([1, 2, 2]);
});
