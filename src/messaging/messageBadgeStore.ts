import { BadgeStore } from '@/runtime/BadgeStore';

/**
 * The signed-in user's count of unread messages, shown on the messages tab. The app's icon gets its
 * number from Android, which counts the notifications.
 */
export const {
  getSnapshot: getMessageBadgeSnapshot,
  subscribe: subscribeMessageBadge,
  set: setMessageBadge,
  activateOwner: activateMessageBadgeOwner,
  clear: clearMessageBadge,
} = new BadgeStore();
