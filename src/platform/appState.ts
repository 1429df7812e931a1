import { AppState, type AppStateStatus } from 'react-native';

/** "active" while the app is in front of its user. */
export function currentAppState(): AppStateStatus {
  return AppState.currentState;
}

/** Tells the listener of every change; gives back the end of the subscription. */
export function subscribeAppState(listener: (state: AppStateStatus) => void): () => void {
  const subscription = AppState.addEventListener('change', listener);
  return () => subscription.remove();
}

/**
 * Ends when the app is in front. What follows a picker, a permission dialog or another app waits
 * for it: answers to requests that were sent before the return are dropped.
 */
export function untilAppIsInFront(): Promise<void> {
  return new Promise((resolve) => {
    if (currentAppState() === 'active') return resolve();
    const unsubscribe = subscribeAppState((state) => {
      if (state !== 'active') return;
      unsubscribe();
      resolve();
    });
  });
}
