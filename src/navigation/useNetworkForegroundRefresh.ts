import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useLayoutEffect, useRef } from 'react';

import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';

/**
 * Refreshes the focused screen when the app or the connection returns. Each screen needs its own
 * key, because a later screen with the same key replaces the earlier one.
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
