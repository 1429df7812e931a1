import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';

import { useHeldState } from '@/runtime/heldState';
import { useAuth } from '@/session/AuthProvider';

import {
  hasLiveMessages,
  messageRealtime,
  selectBoundedRealtimeThreadIds,
} from '../messageRealtimeOwner';
import type { Conversation } from './conversation';
import { sendThreadOf } from './orderContexts';

/** A connection that is back sooner is not worth a word. */
const BANNER_AFTER_MS = 2_000;

/** Listens for new messages while the screen is in front. Gives whether the connection is lost. */
export function useLiveThread({ userId, visit }: Conversation): boolean {
  const { role } = useAuth();
  const { page, selectedOrderId } = useHeldState(visit.state);
  const [isOffline, setOffline] = useState(false);
  const threadIds = page?.config.features.realtime
    ? selectBoundedRealtimeThreadIds(
        sendThreadOf(page, selectedOrderId),
        page.relatedThreadIds ?? [],
      )
    : [];
  // Another order of the same threads needs no other channel.
  const threadKey = threadIds.sort().join();

  useFocusEffect(
    useCallback(() => {
      if (!threadKey || !role || !hasLiveMessages(role)) return undefined;
      let timer: ReturnType<typeof setTimeout> | undefined;
      let isFirstReport = true;
      const unsubscribe = messageRealtime.subscribe({
        key: 'messages:thread-detail',
        userId,
        role,
        domain: 'thread',
        threadIds: threadKey.split(','),
        onEvent: visit.takeLiveInsert,
        onCatchUp: visit.load,
        onConnectionChange(connected) {
          if (connected) {
            clearTimeout(timer);
            timer = undefined;
            setOffline(false);
            // What came between the page and the channel was told to nobody.
            if (isFirstReport) void visit.load();
          } else {
            // Counted from the first failure: the attempts that follow fail in quick succession.
            timer ??= setTimeout(() => setOffline(true), BANNER_AFTER_MS);
          }
          isFirstReport = false;
        },
      });
      return () => {
        unsubscribe();
        clearTimeout(timer);
        setOffline(false);
      };
    }, [role, threadKey, userId, visit]),
  );
  return isOffline;
}
