import { useEffect, useState } from 'react';

import { createLifecycleScheduler } from '@/navigation/lifecycleScheduler';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';

/** One timer for all countdowns on the screen. */
const scheduler = createLifecycleScheduler({ intervalMs: 1_000 });
let lastKey = 0;
let users = 0;
let stopFollowing: (() => void) | undefined;

function nextKey(): string {
  lastKey += 1;
  return `second-clock:${lastKey}`;
}

function followForeground(): () => void {
  scheduler.setForeground(mobileNetworkRuntime.snapshot().foreground);
  return mobileNetworkRuntime.subscribeLifecycle('shared-second-clock', (foreground) =>
    scheduler.setForeground(foreground),
  );
}

/**
 * The time of day in milliseconds, renewed with each second while the app is in the foreground, and
 * at the wake time in between.
 */
export function useSecondClock(wakeAt?: number): number {
  const [now, setNow] = useState(Date.now);
  const [key] = useState(nextKey);

  useEffect(() => {
    users += 1;
    stopFollowing ??= followForeground();
    const unsubscribe = scheduler.subscribe(key, () => setNow(Date.now()), wakeAt);
    return () => {
      unsubscribe();
      users -= 1;
      if (users > 0) return;
      stopFollowing?.();
      stopFollowing = undefined;
    };
  }, [key, wakeAt]);

  return now;
}
