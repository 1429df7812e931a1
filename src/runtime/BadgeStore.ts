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
export class BadgeStore {
  private readonly state = new ObservableState<BadgeSnapshot>({ ownerId: null, unreadCount: 0 });

  readonly getSnapshot = this.state.read;

  /** Calls the subscriber at once and after every write. */
  readonly subscribe = (subscriber: (snapshot: BadgeSnapshot) => void): (() => void) => {
    const notify = () => subscriber(this.state.read());
    notify();
    return this.state.subscribe(notify);
  };

  /** Returns whether the count was accepted. */
  readonly set = (ownerId: string, count: unknown): boolean => {
    if (ownerId !== this.state.read().ownerId) return false;
    this.write(ownerId, Math.max(0, Number(count) || 0));
    return true;
  };

  readonly activateOwner = (ownerId: string): void => {
    if (ownerId !== this.state.read().ownerId) this.write(ownerId, 0);
  };

  /** With an owner id, clears the count only if it belongs to that user. */
  readonly clear = (ownerId?: string | null): void => {
    const current = this.state.read().ownerId;
    if (!ownerId || !current || ownerId === current) this.write(null, 0);
  };

  private write(ownerId: string | null, unreadCount: number): void {
    this.state.change({ ownerId, unreadCount });
  }
}
