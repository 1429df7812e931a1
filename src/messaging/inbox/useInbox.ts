import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { useCallback, useEffect, useLayoutEffect, useMemo, useRef } from 'react';

import { useNetworkForegroundRefresh } from '@/navigation/useNetworkForegroundRefresh';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';
import { useAuth } from '@/session/AuthProvider';

import { subscribeMessageBadge } from '../messageBadgeStore';
import { hasLiveMessages, messageRealtime } from '../messageRealtimeOwner';
import type { ThreadFilter } from '../messageTypes';
import { ownThreadChanges } from '../ownThreadChanges';
import { InboxList } from './InboxList';

/** Returns the user's conversations, and keeps them up to date while the screen is focused. */
export function useInbox(filter: ThreadFilter, query: string): InboxList {
  const { user, role } = useAuth();
  const userId = user?.id;
  const navigation = useNavigation();
  const inbox = useMemo(() => new InboxList({ userId, filter, query }), [userId, filter, query]);

  useEffect(() => {
    inbox.open();
    const endOwnChanges = ownThreadChanges.subscribe(({ threadIds, change }) => {
      if (change === 'read') inbox.showAsRead(threadIds);
      if (change === 'archived') inbox.remove(threadIds);
      if (navigation.isFocused()) void inbox.catchUp();
      else inbox.endFreshness();
    });
    // While another screen is in front, only the badge is notified of new messages.
    const endBadge = subscribeMessageBadge(() => {
      if (!navigation.isFocused()) inbox.endFreshness();
    });
    return () => {
      endOwnChanges();
      endBadge();
      inbox.close();
    };
  }, [inbox, navigation]);

  useEffect(() => {
    trackMobileEvent('message_inbox_view', { filter, searched: query !== '' });
  }, [filter, query]);

  useFocusEffect(useCallback(() => void inbox.refreshUnlessFresh(), [inbox]));
  const listKey = JSON.stringify([userId ?? '', role ?? 'unknown', filter, query]);
  useNetworkForegroundRefresh(`messages:inbox:${listKey}`, inbox.refreshUnlessFresh);

  // The live channel reads the latest list from a ref, so that changing the filter does not replace
  // it.
  const newest = useRef(inbox);
  useLayoutEffect(() => {
    newest.current = inbox;
  });
  useFocusEffect(
    useCallback(() => {
      if (!userId || !role || !hasLiveMessages(role)) return undefined;
      return messageRealtime.subscribe({
        key: 'messages:inbox',
        userId,
        role,
        domain: 'inbox',
        refreshGroup: 'messages:list',
        refreshPriority: 10,
        onEvent: () => undefined,
        onCatchUp: () => newest.current.catchUp(),
      });
    }, [userId, role]),
  );
  return inbox;
}
