import type { State } from '../core/State';
import { type Notification, notifications } from '../data/notifications';
import type { Scenario } from '../data/notificationTitles';
import { findOrder, type OrderStatus } from '../data/orders';

export type Place = Pick<Notification, 'priority' | 'createdAt' | 'id'>;

/** Sorts by priority, then newest first. */
export function byPlace(a: Place, b: Place): number {
  return b.priority - a.priority || b.createdAt - a.createdAt || b.id.localeCompare(a.id);
}

function notificationsOf(state: State, accountId: string): Notification[] {
  return notifications(state).filter((notification) => notification.accountId === accountId);
}

/** What asks a coach for an answer, and the order's status until it is given. */
const QUESTIONS = new Map<string, OrderStatus>([
  ['order.payment_received_coach', 'paid_pending_coach_confirm'],
  ['order.reschedule_requested_coach', 'reschedule_pending'],
] satisfies [Scenario, OrderStatus][]);

function isAnswered(state: State, { scenario, payload }: Notification): boolean {
  const open = QUESTIONS.get(scenario);
  return open !== undefined && findOrder(state, payload.order_id)?.status !== open;
}

/**
 * Returns an account's notification groups in display order, each with the content of its newest
 * notification. What was read is no longer urgent, and a question disappears with its answer.
 */
export function groupsOf(state: State, accountId: string) {
  const groups = new Map<string, Notification & { eventCount: number }>();
  const inTime = notificationsOf(state, accountId)
    .filter((notification) => !isAnswered(state, notification))
    .sort((a, b) => a.createdAt - b.createdAt);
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
