import { BadgeStore } from '@/runtime/BadgeStore';

/** The signed-in user's count of unread notifications, shown as a dot on the bell. */
export const {
  getSnapshot: getNotificationBadgeSnapshot,
  subscribe: subscribeNotificationBadge,
  set: setNotificationBadge,
  activateOwner: activateNotificationBadgeOwner,
  clear: clearNotificationBadge,
} = new BadgeStore();
