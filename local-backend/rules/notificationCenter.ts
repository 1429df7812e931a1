import type { State } from '../core/state';
import { type Notification, notifications } from '../data/notifications';

export type Place = Pick<Notification, 'priority' | 'createdAt' | 'id'>;

/** The important ones first, then the newest. */
export function byPlace(a: Place, b: Place): number {
  return b.priority - a.priority || b.createdAt - a.createdAt || b.id.localeCompare(a.id);
}

function notificationsOf(state: State, accountId: string): Notification[] {
  return notifications(state).filter((notification) => notification.accountId === accountId);
}

/** An account's groups in their order, each as its newest notification. */
export function groupsOf(state: State, accountId: string) {
  const groups = new Map<string, Notification & { eventCount: number }>();
  const inTime = notificationsOf(state, accountId).sort((a, b) => a.createdAt - b.createdAt);
  for (const notification of inTime) {
    const eventCount = (groups.get(notification.groupKey)?.eventCount ?? 0) + 1;
    groups.set(notification.groupKey, { ...notification, eventCount });
  }
  return [...groups.values()].sort(byPlace);
}

/** As the center shows them: an unread notification behind a newer, read one puts no dot on the bell. */
export function unreadNotifications(state: State, accountId: string): number {
  return groupsOf(state, accountId).filter(({ readAt }) => readAt === undefined).length;
}

export function markRead(
  state: State,
  accountId: string,
  isMeant: (notification: Notification) => boolean,
): void {
  for (const notification of notificationsOf(state, accountId).filter(isMeant)) {
    notification.readAt ??= state.now();
  }
}
