import type { State } from '../core/State';
import { type Notification, notifications } from '../data/notifications';

export type Place = Pick<Notification, 'priority' | 'createdAt' | 'id'>;

/** Sorts by priority, then newest first. */
export function byPlace(a: Place, b: Place): number {
  return b.priority - a.priority || b.createdAt - a.createdAt || b.id.localeCompare(a.id);
}

function notificationsOf(state: State, accountId: string): Notification[] {
  return notifications(state).filter((notification) => notification.accountId === accountId);
}

/**
 * Returns an account's notification groups in display order, each with the content of its newest
 * notification. What was read is no longer urgent.
 */
export function groupsOf(state: State, accountId: string) {
  const groups = new Map<string, Notification & { eventCount: number }>();
  const inTime = notificationsOf(state, accountId).sort((a, b) => a.createdAt - b.createdAt);
  for (const notification of inTime) {
    const eventCount = (groups.get(notification.groupKey)?.eventCount ?? 0) + 1;
    groups.set(notification.groupKey, { ...notification, eventCount });
  }
  return [...groups.values()]
    .map((group) => (group.readAt === undefined ? group : { ...group, priority: 0 }))
    .sort(byPlace);
}

/**
 * Counts groups, as the notification center does: a group counts as read if its newest notification
 * is.
 */
export function unreadNotifications(state: State, accountId: string): number {
  return groupsOf(state, accountId).filter(({ readAt }) => readAt === undefined).length;
}

export function markRead(
  state: State,
  accountId: string,
  fits: (notification: Notification) => boolean,
): void {
  for (const notification of notificationsOf(state, accountId).filter(fits)) {
    notification.readAt ??= state.now();
  }
}
