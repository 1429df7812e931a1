import { badgeStore } from '@/runtime/badgeStore';

/** The unread notifications of the signed-in user: the dot on the bell. */
export const {
  getSnapshot: getNotificationBadgeSnapshot,
  subscribe: subscribeNotificationBadge,
  set: setNotificationBadge,
  activateOwner: activateNotificationBadgeOwner,
  clear: clearNotificationBadge,
} = badgeStore();
