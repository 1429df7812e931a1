import { useSyncExternalStore } from 'react';

export type HeldState<State> = ReturnType<typeof heldState<State>>;

/**
 * State outside React, for work that takes its time: each step sees at once what the others have
 * done.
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

/** The state as it is now; the component draws again whenever it changes. */
export function useHeldState<State>({ subscribe, read }: HeldState<State>): State {
  return useSyncExternalStore(subscribe, read);
}
