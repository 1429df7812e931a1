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
  const isLive = page?.config.features.realtime === true;
  // Another order of the same threads needs no other channel.
  const threadKey = page
    ? selectBoundedRealtimeThreadIds(sendThreadOf(page, selectedOrderId), page.relatedThreadIds)
        .sort()
        .join()
    : '';

  useFocusEffect(
    useCallback(() => {
      if (!isLive || !role || !hasLiveMessages(role)) return undefined;
      let timer: ReturnType<typeof setTimeout> | undefined;
      const unsubscribe = messageRealtime.subscribe({
        key: 'messages:thread-detail',
        userId,
        role,
        domain: 'thread',
        threadIds: threadKey.split(','),
        onEvent: visit.takeLiveInsert,
        async onCatchUp() {
          await visit.load();
        },
        onConnectionChange(connected) {
          if (connected) {
            clearTimeout(timer);
            timer = undefined;
            setOffline(false);
          } else {
            // Counted from the first failure: the attempts that follow fail in quick succession.
            timer ??= setTimeout(() => setOffline(true), BANNER_AFTER_MS);
          }
        },
      });
      return () => {
        unsubscribe();
        clearTimeout(timer);
        setOffline(false);
      };
    }, [isLive, role, threadKey, userId, visit]),
  );
  return isOffline;
}
