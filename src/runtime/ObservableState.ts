import { useSyncExternalStore } from 'react';

/**
 * Observable state outside React, for work of several steps: each step sees at once what the others
 * have changed. Its functions can be passed on without the object.
 */
export class ObservableState<State> {
  private readonly listeners = new Set<() => void>();

  constructor(private state: State) {}

  readonly read = (): State => this.state;

  readonly change = (changes: Partial<State>): void => {
    this.state = { ...this.state, ...changes };
    this.listeners.forEach((listener) => listener());
  };

  readonly subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  };
}

/** Returns the current state, and re-renders the component whenever it changes. */
export function useObservableState<State>({ subscribe, read }: ObservableState<State>): State {
  return useSyncExternalStore(subscribe, read);
}
