import { notifyListeners } from '../notifyListeners';

type LifecycleListener = (foreground: boolean) => unknown;

let foreground = true;
let generation = 0;
const listeners = new Map<string, LifecycleListener>();

export function isForeground(): boolean {
  return foreground;
}

/** Counts the changes between foreground and background, which abort reads that are in progress. */
export function lifecycleGeneration(): number {
  return generation;
}

export function recordForeground(next: boolean): void {
  foreground = next;
  generation += 1;
}

/**
 * Stores one listener for each key. Unsubscribing a replaced listener leaves the newer one in
 * place.
 */
export function subscribeLifecycle(key: string, listener: LifecycleListener): () => void {
  listeners.set(key, listener);
  return () => {
    if (listeners.get(key) === listener) listeners.delete(key);
  };
}

export function notifyLifecycleListeners(): void {
  notifyListeners(listeners.values(), foreground);
}
