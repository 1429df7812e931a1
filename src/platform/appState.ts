import { AppState, type AppStateStatus } from 'react-native';

/** The state is "active" while the app is in the foreground. */
export function currentAppState(): AppStateStatus {
  return AppState.currentState;
}

/** Calls the listener on every change. Returns the function that unsubscribes it. */
export function subscribeAppState(listener: (state: AppStateStatus) => void): () => void {
  const subscription = AppState.addEventListener('change', listener);
  return () => subscription.remove();
}

/**
 * Opens something that covers the app, such as a picker. `hasOpened` is false if it ended without
 * ever covering the app.
 */
export async function openAbove<Result>(open: () => Promise<Result>) {
  let hasOpened = false;
  const unsubscribe = subscribeAppState(() => {
    hasOpened = true;
  });
  try {
    const result = await open();
    return { result, hasOpened };
  } finally {
    unsubscribe();
  }
}

/**
 * Resolves when the app is in the foreground. Wait for it after a picker, a permission dialog or
 * another app, because responses to requests that were sent before the return are dropped.
 */
export function waitForActiveApp(): Promise<void> {
  return new Promise((resolve) => {
    if (currentAppState() === 'active') return resolve();
    const unsubscribe = subscribeAppState((state) => {
      if (state !== 'active') return;
      unsubscribe();
      resolve();
    });
  });
}
