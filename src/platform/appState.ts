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
