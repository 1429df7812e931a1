/*
 * Checks the shared clock with fake time that starts at 10,400 ms, between two whole seconds. Two
 * hooks run side by side to show that they share a timer and change together.
 */
import { act, renderHook } from '@testing-library/react-native';

import { mobileNetworkRuntime } from './network/mobileNetworkRuntime';
import { useSecondClock } from './useSecondClock';

const pass = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds));

test('one timer updates all clocks, each second and at a wake time, only in the foreground', async () => {
  jest.useFakeTimers({ now: 10_400 });
  const clock = renderHook(() => useSecondClock(11_300));
  const other = renderHook(() => useSecondClock());
  expect(jest.getTimerCount()).toBe(1);
  const times = () => [clock.result.current, other.result.current];

  // Ticks fall on whole seconds of the clock: 10,400 + 600 = 11,000, not 11,400.
  await pass(600);
  expect(times()).toEqual([11_000, 11_000]);
  // The wake time of the first hook updates the second one too.
  await pass(300);
  expect(times()).toEqual([11_300, 11_300]);
  await pass(700);
  expect(times()).toEqual([12_000, 12_000]);

  act(() => mobileNetworkRuntime.setForeground(false));
  await pass(5_500);
  expect(times()).toEqual([12_000, 12_000]);
  // Returning refreshes at once, between two ticks: 12,000 + 5,500 = 17,500.
  await act(async () => mobileNetworkRuntime.setForeground(true));
  expect(times()).toEqual([17_500, 17_500]);

  clock.unmount();
  other.unmount();
  mobileNetworkRuntime.setForeground(false);
  // The last unmount ended the foreground subscription, so this mount has to read the background
  // state itself; otherwise the clock would reach 22,500.
  const later = renderHook(() => useSecondClock());
  await pass(5_000);
  expect(later.result.current).toBe(17_500);
  jest.useRealTimers();
});
