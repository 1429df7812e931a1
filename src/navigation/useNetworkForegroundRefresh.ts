import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useLayoutEffect, useRef } from 'react';

import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';

/**
 * Lets the focused screen refresh itself when the app or the network comes back. Two screens must
 * not share a key: the later one would take the earlier one's place.
 */
export function useNetworkForegroundRefresh(key: string, refresh: () => unknown): void {
  const latestRefresh = useRef(refresh);
  useLayoutEffect(() => {
    latestRefresh.current = refresh;
  });
  useFocusEffect(
    useCallback(
      () => mobileNetworkRuntime.subscribeForeground(key, () => latestRefresh.current()),
      [key],
    ),
  );
}
