import { useEffect } from 'react';
import { Platform } from 'react-native';

import { currentAppState, subscribeAppState } from '@/platform/appState';
import {
  configureReachability,
  type Reachability,
  subscribeReachability,
} from '@/platform/reachability';
import { env } from '@/runtime/config/mobileEnv';
import { clearMobileMediaMemoryCache, pruneMediaCache } from '@/runtime/media/mediaCache';
import { inTime } from '@/runtime/network/abortSignals';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';
import { setOfflineCheck } from '@/runtime/network/networkHealth';

/** False if either value is false, true if both are true, otherwise unknown. */
function connectivity({ isConnected, isInternetReachable }: Reachability): boolean | null {
  if (isConnected === false || isInternetReachable === false) return false;
  return isConnected && isInternetReachable ? true : null;
}

const CHECK_LIMIT_MS = 5_000;
let isChecking = false;

/**
 * Some phones still report "offline" after the app was in the background, until it is closed. Any
 * response proves them wrong.
 */
async function checkOffline(): Promise<void> {
  // In a browser, the library itself tests the connection.
  if (isChecking || Platform.OS === 'web') return;
  isChecking = true;
  const request = { method: 'HEAD', credentials: 'omit' } as const;
  const response = await inTime(null, CHECK_LIMIT_MS, (signal) =>
    fetch(env.webBaseUrl, { ...request, signal }),
  ).catch(() => undefined);
  isChecking = false;
  if (response) mobileNetworkRuntime.setOnline(true);
}

function reportToNetworkRuntime(): () => void {
  mobileNetworkRuntime.setForeground(currentAppState() === 'active');
  const endAppState = subscribeAppState((state) => {
    const foreground = state === 'active';
    if (!foreground) {
      clearMobileMediaMemoryCache();
      void pruneMediaCache();
    }
    mobileNetworkRuntime.setForeground(foreground);
  });
  setOfflineCheck(checkOffline);
  configureReachability(env.webBaseUrl);
  const endReachability = subscribeReachability((state) =>
    mobileNetworkRuntime.setOnline(connectivity(state)),
  );
  return () => {
    endAppState();
    endReachability();
  };
}

/** Renders nothing; reports the app's foreground state and connection to the network runtime. */
export function MobileNetworkLifecycle() {
  useEffect(reportToNetworkRuntime, []);
  return null;
}
