/*
 * Runs the recent lists hook against stored history and a fake clock, to check that a read after
 * returning to the app drops past dates.
 */
import { act } from '@testing-library/react-native';
import { useEffect as mockUseEffect, type EffectCallback } from 'react';

import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';
import { renderHookWithProviders } from '@/testing/renderWithProviders';

import { addSearchHistory } from '../recent/searchHistory';
import { useRecentLists } from './useRecentLists';

jest.mock('@react-navigation/native', () => ({
  // Stands for focus by running the effect on mount. Jest lets a mock factory use outer variables
  // only if their names begin with "mock".
  useFocusEffect: (effect: EffectCallback) => mockUseEffect(effect, [effect]),
}));

test('a recent search loses its dates when they pass while the app is away', async () => {
  jest.useFakeTimers({ now: new Date(2026, 0, 4) });
  const trip = { q: 'Niseko', dateStart: '2026-01-05', dateEnd: '2026-01-06' };
  await addSearchHistory('Niseko', trip);
  const { result } = renderHookWithProviders(useRecentLists);
  // Lets the promises of the first read settle before the state is checked.
  await act(async () => undefined);
  expect(result.current.searches[0]?.params).toEqual(trip);

  mobileNetworkRuntime.setForeground(false);
  // The clock must move before the app returns, since the return triggers the new read.
  jest.setSystemTime(new Date(2026, 0, 8));
  mobileNetworkRuntime.setForeground(true);
  await act(async () => undefined);
  expect(result.current.searches[0]?.params).toEqual({ q: 'Niseko' });
});
