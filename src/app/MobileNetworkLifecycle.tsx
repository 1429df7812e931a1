import { useEffect } from 'react';

import { currentAppState, subscribeAppState } from '@/platform/appState';
import {
  configureReachability,
  type Reachability,
  subscribeReachability,
} from '@/platform/reachability';
import { env } from '@/runtime/config/mobileEnv';
import { clearMobileMediaMemoryCache } from '@/runtime/media/mediaCache';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';

/** False as soon as one report says so, true when both do, else unknown. */
function connectivity({ isConnected, isInternetReachable }: Reachability): boolean | null {
  if (isConnected === false || isInternetReachable === false) return false;
  return isConnected && isInternetReachable ? true : null;
}

function feedNetworkRuntime(): () => void {
  mobileNetworkRuntime.setForeground(currentAppState() === 'active');
  const endAppState = subscribeAppState((state) => {
    const foreground = state === 'active';
    if (!foreground) clearMobileMediaMemoryCache();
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

/** Draws nothing; tells the network runtime of the app's foreground and of the connection. */
export function MobileNetworkLifecycle() {
  useEffect(feedNetworkRuntime, []);
  return null;
}
