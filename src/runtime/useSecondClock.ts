import { useEffect, useState } from 'react';

import { createLifecycleScheduler } from './LifecycleScheduler';
import { mobileNetworkRuntime } from './network/mobileNetworkRuntime';

/** One timer serves all countdowns on the screen. */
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
 * Returns the current time in milliseconds. It updates every second while the app is in the
 * foreground, and also at the wake time.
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
