import { setIconBadge } from '@/platform/notifications/iconBadge';
import { badgeStore } from '@/runtime/badgeStore';

/** The signed-in user's count of unread messages, shown on the messages tab and the app icon. */
export const {
  getSnapshot: getMessageBadgeSnapshot,
  subscribe: subscribeMessageBadge,
  set: setMessageBadge,
  activateOwner: activateMessageBadgeOwner,
  clear: clearMessageBadge,
} = badgeStore((count) => void setIconBadge(count).catch(() => undefined));
