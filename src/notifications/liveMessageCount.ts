import { getMessageBadgeSnapshot, setMessageBadge } from '@/messaging/messageBadgeStore';
import { messageRealtime } from '@/messaging/messageRealtimeOwner';
import { fetchThreads, untilMarkedRead } from '@/messaging/messagesApi';
import type { MessagesCatchUpSnapshot } from '@/messaging/messageTypes';

/** Keeps the user's count of unread messages up to date until the returned function is called. */
export function followMessageCount(userId: string, role: string): () => void {
  let isAlive = true;
  let isRunning = false;
  let isQueued = false;

  async function refresh(): Promise<MessagesCatchUpSnapshot | undefined> {
    if (isRunning) {
      isQueued = true;
      return undefined;
    }
    isRunning = true;
    isQueued = false;
    const before = getMessageBadgeSnapshot();
    const result = await fetchThreads({ filter: 'unread', limit: 50 });
    await untilMarkedRead();
    isRunning = false;
    if (!isAlive) return undefined;
    // The count has changed since the request, so the response may be out of date.
    const isLate = getMessageBadgeSnapshot() !== before;
    if (isQueued || isLate) void refresh();
    if (!result.ok || isLate) return undefined;
    setMessageBadge(userId, result.data.unreadCount);
    return { messagesUnread: result.data.unreadCount };
  }

  void refresh();
  const endRealtime = messageRealtime.subscribe({
    key: 'messages:badges',
    userId,
    role,
    domain: 'inbox',
    // While the inbox is shown, its own reload has priority, and its result includes the count.
    refreshGroup: 'messages:list',
    refreshPriority: 0,
    onEvent: () => undefined,
    onCatchUp: refresh,
    onSnapshot({ messagesUnread }) {
      if (typeof messagesUnread === 'number') setMessageBadge(userId, messagesUnread);
    },
  });
  return () => {
    isAlive = false;
    endRealtime();
  };
}
