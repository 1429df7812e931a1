import { type AuthState, initialAuthState } from './authState';

export type AuthStore = ReturnType<typeof createAuthStore>;

/** Holds the state outside React: each asynchronous step sees at once what the others have done. */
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
