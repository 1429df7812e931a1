import { ObservableState } from './ObservableState';

export interface BadgeSnapshot {
  /** The user that the count belongs to. */
  ownerId: string | null;
  unreadCount: number;
}

/**
 * An unread count that belongs to one user. Writes for other users are refused, so that a late
 * response for a user who has signed out is never shown to the next one.
 */
export function badgeStore(onChange?: (unreadCount: number) => void) {
  const state = new ObservableState<BadgeSnapshot>({ ownerId: null, unreadCount: 0 });
  const write = (ownerId: string | null, unreadCount: number) => {
    state.change({ ownerId, unreadCount });
    onChange?.(unreadCount);
  };
  return {
    getSnapshot: state.read,

    /** Calls the subscriber at once and after every write. */
    subscribe(subscriber: (snapshot: BadgeSnapshot) => void): () => void {
      const notify = () => subscriber(state.read());
      notify();
      return state.subscribe(notify);
    },

    /** Returns whether the count was accepted. */
    set(ownerId: string, count: unknown): boolean {
      if (ownerId !== state.read().ownerId) return false;
      write(ownerId, Math.max(0, Number(count) || 0));
      return true;
    },

    activateOwner(ownerId: string): void {
      if (ownerId !== state.read().ownerId) write(ownerId, 0);
    },

    /** With an owner id, clears the count only if it belongs to that user. */
    clear(ownerId?: string | null): void {
      const current = state.read().ownerId;
      if (!ownerId || !current || ownerId === current) write(null, 0);
    },
  };
}
