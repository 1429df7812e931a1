import { useSyncExternalStore } from 'react';

export type HeldState<State> = ReturnType<typeof heldState<State>>;

/**
 * Observable state outside React, for work of several steps: each step sees at once what the others
 * have changed.
 */
export function heldState<State>(initial: State) {
  let state = initial;
  const listeners = new Set<() => void>();
  return {
    read: () => state,
    change(changes: Partial<State>): void {
      state = { ...state, ...changes };
      listeners.forEach((listener) => listener());
    },
    subscribe(listener: () => void): () => void {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  };
}

/** Returns the current state, and re-renders the component whenever it changes. */
export function useHeldState<State>({ subscribe, read }: HeldState<State>): State {
  return useSyncExternalStore(subscribe, read);
}
