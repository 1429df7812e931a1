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
  let told = false;
  const subscription = AccessibilityInfo.addEventListener('reduceMotionChanged', (now) => {
    told = true;
    update(now);
  });
  AccessibilityInfo.isReduceMotionEnabled().then(
    // A change that was reported meanwhile is newer than this answer.
    (now) => told || update(now),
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

/** Whether the system asks for less motion, followed as the setting changes. */
export function useReducedMotion(): boolean {
  return useSyncExternalStore(subscribe, () => reduced);
}
