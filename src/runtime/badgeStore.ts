import { heldState } from './heldState';

export interface BadgeSnapshot {
  /** The user whose count this is. */
  ownerId: string | null;
  unreadCount: number;
}

/**
 * An unread count that belongs to one user. A write for anybody else is refused, so that a late
 * answer for somebody who has signed out never shows to the next one.
 */
export function badgeStore(onChange?: (unreadCount: number) => void) {
  const state = heldState<BadgeSnapshot>({ ownerId: null, unreadCount: 0 });
  const write = (ownerId: string | null, unreadCount: number) => {
    state.change({ ownerId, unreadCount });
    onChange?.(unreadCount);
  };
  return {
    getSnapshot: state.read,

    /** Tells the subscriber at once, and after every write. */
    subscribe(subscriber: (snapshot: BadgeSnapshot) => void): () => void {
      const tell = () => subscriber(state.read());
      tell();
      return state.subscribe(tell);
    },

    /** Gives whether the count was taken. */
    set(ownerId: string, count: unknown): boolean {
      if (ownerId !== state.read().ownerId) return false;
      write(ownerId, Math.max(0, Number(count) || 0));
      return true;
    },

    activateOwner(ownerId: string): void {
      if (ownerId !== state.read().ownerId) write(ownerId, 0);
    },

    /** With an owner id, another user's count is left alone. */
    clear(ownerId?: string | null): void {
      const held = state.read().ownerId;
      if (!ownerId || !held || ownerId === held) write(null, 0);
    },
  };
}
