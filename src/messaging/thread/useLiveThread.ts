import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';

import { useObservableState } from '@/runtime/ObservableState';
import { useAuth } from '@/session/AuthProvider';

import {
  hasLiveMessages,
  messageRealtime,
  selectBoundedRealtimeThreadIds,
} from '../messageRealtimeOwner';
import type { Conversation } from './Conversation';
import { sendThreadOf } from './orderContexts';

/** Shorter interruptions of the connection are not shown. */
const BANNER_AFTER_MS = 2_000;

/** Listens for new messages while the screen is focused. Returns whether the connection is lost. */
export function useLiveThread({ userId, visit }: Conversation): boolean {
  const { role } = useAuth();
  const { data: page } = useObservableState(visit.record);
  const { selectedOrderId } = useObservableState(visit.state);
  const [isOffline, setOffline] = useState(false);
  const isLive = page?.config.features.realtime === true;
  // Sorted, so that the same threads in another order do not replace the channel.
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
            // The time counts from the first failure, since the next attempts fail in quick
            // succession.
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
