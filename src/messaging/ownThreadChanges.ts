import { tellListeners } from '@/runtime/network/tellListeners';

const listeners = new Set<() => void>();

/**
 * A conversation tells the inbox what the user has changed. The live channel would, too, but it is
 * being replaced just when the user goes back.
 */
export const ownThreadChanges = {
  tell: () => tellListeners(listeners, undefined),
  subscribe(listener: () => void): () => void {
    listeners.add(listener);
    return () => listeners.delete(listener);
  },
};
