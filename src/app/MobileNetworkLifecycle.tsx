import { useEffect } from 'react';

import { currentAppState, subscribeAppState } from '@/platform/appState';
import {
  configureReachability,
  type Reachability,
  subscribeReachability,
} from '@/platform/reachability';
import { env } from '@/runtime/config/mobileEnv';
import { clearMobileMediaMemoryCache, pruneMediaCache } from '@/runtime/media/mediaCache';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';

/** False if either value is false, true if both are true, otherwise unknown. */
function connectivity({ isConnected, isInternetReachable }: Reachability): boolean | null {
  if (isConnected === false || isInternetReachable === false) return false;
  return isConnected && isInternetReachable ? true : null;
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
