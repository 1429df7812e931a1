import { useEffect, useSyncExternalStore } from 'react';

import {
  activateMessageBadgeOwner,
  clearMessageBadge,
  getMessageBadgeSnapshot,
  subscribeMessageBadge,
} from '@/messaging/messageBadgeStore';
import { hasLiveMessages } from '@/messaging/messageRealtimeOwner';
import { useAuth } from '@/session/AuthProvider';

import { followMessageCount } from './liveMessageCount';

/** Returns the signed-in user's count of unread messages, and keeps it up to date. */
export function useUnreadMessages(): number {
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

  return useSyncExternalStore(subscribeMessageBadge, () => {
    const { ownerId, unreadCount } = getMessageBadgeSnapshot();
    return ownerId === userId ? unreadCount : 0;
  });
}
