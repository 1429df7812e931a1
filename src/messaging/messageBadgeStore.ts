import { setIconBadge } from '@/platform/notifications/iconBadge';
import { BadgeStore } from '@/runtime/BadgeStore';

/** The signed-in user's count of unread messages, shown on the messages tab and the app icon. */
export const {
  getSnapshot: getMessageBadgeSnapshot,
  subscribe: subscribeMessageBadge,
  set: setMessageBadge,
  activateOwner: activateMessageBadgeOwner,
  clear: clearMessageBadge,
} = new BadgeStore((count) => void setIconBadge(count).catch(() => undefined));
