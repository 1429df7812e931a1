import { notifyListeners } from '@/runtime/network/notifyListeners';

interface OwnThreadChange {
  /** All threads of the conversation that was changed. */
  threadIds: readonly string[];
  change: 'read' | 'archived' | 'restored';
}

const listeners = new Set<(change: OwnThreadChange) => void>();

/**
 * Tells the inbox what the user has changed in a conversation. The live channel reports it, too,
 * but it is being replaced just when the user goes back to the inbox.
 */
export const ownThreadChanges = {
  notify: (change: OwnThreadChange) => notifyListeners(listeners, change),
  subscribe(listener: (change: OwnThreadChange) => void): () => void {
    listeners.add(listener);
    return () => listeners.delete(listener);
  },
};
