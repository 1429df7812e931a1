import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render } from '@testing-library/react-native';

import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';
import { recordChanges } from '@/runtime/recordChanges';

import { useRecord } from './useRecord';

type Routes = { Order: { id: string }; Other: undefined };
const Stack = createNativeStackNavigator<Routes>();
const navigation = createNavigationContainerRef<Routes>();

test('loads whenever the page may be out of date', async () => {
  let loads = 0;
  let shown: number | undefined;
  const load = async () => ({ ok: true, data: (loads += 1) }) as const;
  function Order() {
    shown = useRecord('order', load, { changedWith: 'orders' }).data;
    return null;
  }
  render(
    <NavigationContainer ref={navigation}>
      <Stack.Navigator>
        <Stack.Screen name="Order" component={Order} initialParams={{ id: 'a' }} />
        <Stack.Screen name="Other">{() => null}</Stack.Screen>
      </Stack.Navigator>
    </NavigationContainer>,
  );
  const after = async (change: () => void) => {
    await act(async () => change());
    return shown;
  };
  expect(await after(() => undefined)).toBe(1);
  expect(await after(() => navigation.navigate('Order', { id: 'a' }))).toBe(2);
  expect(await after(() => mobileNetworkRuntime.setOnline(false))).toBe(2);
  expect(await after(() => mobileNetworkRuntime.setOnline(true))).toBe(3);
  expect(await after(() => navigation.navigate('Other'))).toBe(3);
  expect(await after(() => recordChanges.notify('orders'))).toBe(3);
  expect(await after(() => navigation.goBack())).toBe(4);
  expect(await after(() => recordChanges.notify('orders'))).toBe(5);
});
