import { type AuthState, initialAuthState } from './authState';

export type AuthStore = ReturnType<typeof createAuthStore>;

/** Keeps the auth state outside React, so that each asynchronous step sees all earlier changes. */
export function createAuthStore(isConfigured: boolean) {
  let state = initialAuthState(isConfigured);
  const listeners = new Set<() => void>();
  return {
    read: () => state,
    apply(change: (before: AuthState) => AuthState): void {
      state = change(state);
      listeners.forEach((listener) => listener());
    },
    subscribe(listener: () => void): () => void {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  };
}
