import { useEffect, useSyncExternalStore } from 'react';

import {
  activateMessageBadgeOwner,
  clearMessageBadge,
  getMessageBadgeSnapshot,
  subscribeMessageBadge,
} from '@/messaging/messageBadgeStore';
import { hasLiveMessages } from '@/messaging/messageRealtimeOwner';
import type { BadgeSnapshot } from '@/runtime/BadgeStore';
import { useAuth } from '@/session/AuthProvider';

import { followMessageCount } from './liveMessageCount';
import { getNotificationBadgeSnapshot, subscribeNotificationBadge } from './notificationBadgeStore';

interface BadgeCounts {
  messagesUnread: number;
  notificationsUnread: number;
}

/**
 * Returns the signed-in user's unread counts for the tabs, and keeps the message count up to date.
 */
export function useBadges(): BadgeCounts {
  const { user, role } = useAuth();
  const userId = user?.id;
  useEffect(() => {
    if (!userId) return undefined;
    activateMessageBadgeOwner(userId);
    return () => clearMessageBadge(userId);
  }, [userId]);
  useEffect(() => {
    const isLive = userId && role && hasLiveMessages(role);
    return isLive ? followMessageCount(userId, role) : undefined;
  }, [userId, role]);

  const own = ({ ownerId, unreadCount }: BadgeSnapshot) => (ownerId === userId ? unreadCount : 0);
  return {
    messagesUnread: useSyncExternalStore(subscribeMessageBadge, () =>
      own(getMessageBadgeSnapshot()),
    ),
    notificationsUnread: useSyncExternalStore(subscribeNotificationBadge, () =>
      own(getNotificationBadgeSnapshot()),
    ),
  };
}
