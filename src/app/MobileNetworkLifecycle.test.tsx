import { render } from '@testing-library/react-native';

import { currentAppState, subscribeAppState } from '@/platform/appState';
import { subscribeReachability } from '@/platform/reachability';
import { clearMobileMediaMemoryCache } from '@/runtime/media/mediaCache';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';

import { MobileNetworkLifecycle } from './MobileNetworkLifecycle';

jest.mock('@/platform/appState');
jest.mock('@/platform/reachability');
jest.mock('@/runtime/media/mediaCache');

test('reports the foreground and the connection to the network runtime until it unmounts', () => {
  const end = jest.fn();
  jest.mocked(currentAppState).mockReturnValue('active');
  const appState = jest.mocked(subscribeAppState).mockReturnValue(end);
  const reachability = jest.mocked(subscribeReachability).mockReturnValue(end);
  const { unmount } = render(<MobileNetworkLifecycle />);

  const onlineAfter = (isConnected: boolean | null, isInternetReachable: boolean | null) => {
    reachability.mock.calls[0]?.[0]({ isConnected, isInternetReachable });
    return mobileNetworkRuntime.snapshot().online;
  };
  expect(onlineAfter(null, null)).toBeNull();
  expect(onlineAfter(true, null)).toBeNull();
  expect(onlineAfter(true, true)).toBe(true);
  expect(onlineAfter(true, null)).toBe(true);
  expect(onlineAfter(true, false)).toBe(false);
  expect(onlineAfter(true, true)).toBe(true);
  expect(onlineAfter(false, null)).toBe(false);

  appState.mock.calls[0]?.[0]('inactive');
  expect(mobileNetworkRuntime.snapshot().foreground).toBe(false);
  expect(clearMobileMediaMemoryCache).toHaveBeenCalledTimes(1);
  appState.mock.calls[0]?.[0]('active');
  expect(mobileNetworkRuntime.snapshot().foreground).toBe(true);
  expect(clearMobileMediaMemoryCache).toHaveBeenCalledTimes(1);

  unmount();
  expect(end).toHaveBeenCalledTimes(2);
});
