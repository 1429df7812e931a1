import { useSyncExternalStore } from 'react';
import { AccessibilityInfo } from 'react-native';

let reduced = false;
let stopWatching: (() => void) | undefined;
const listeners = new Set<() => void>();

function update(now: boolean) {
  if (now === reduced) return;
  reduced = now;
  listeners.forEach((listener) => listener());
}

function watch(): () => void {
  let hasChanged = false;
  const subscription = AccessibilityInfo.addEventListener('reduceMotionChanged', (now) => {
    hasChanged = true;
    update(now);
  });
  AccessibilityInfo.isReduceMotionEnabled().then(
    // A change that was reported meanwhile is newer than this result.
    (now) => hasChanged || update(now),
    () => undefined,
  );
  return () => subscription.remove();
}

function subscribe(listener: () => void): () => void {
  listeners.add(listener);
  stopWatching ??= watch();
  return () => {
    listeners.delete(listener);
    if (listeners.size > 0) return;
    stopWatching?.();
    stopWatching = undefined;
  };
}

/** Returns whether the system asks for reduced motion, and follows changes of the setting. */
export function useReducedMotion(): boolean {
  return useSyncExternalStore(subscribe, () => reduced);
}
