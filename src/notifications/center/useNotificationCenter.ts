/*
 * Connects a notification list to the screen's life: it loads on focus, closes on blur and
 * recovers through the network and foreground hook. Opening an item first marks it as read and
 * then navigates, while the returned state merges loading and marking failures for the screen.
 */
import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { useCallback, useMemo } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { openTabPage } from '@/navigation/rootNavigation';
import { useNetworkForegroundRefresh } from '@/navigation/useNetworkForegroundRefresh';
import { useObservableState } from '@/runtime/ObservableState';
import { useOneAtATime } from '@/runtime/useOneAtATime';
import { usePagedListGuard } from '@/ui/lists/usePageGuard';

import type { NotificationItem } from '../notificationCenterApi';
import { destinationOf, NotificationList } from './NotificationList';

/** Loads the user's notifications each time the screen is shown, and keeps the scroll position. */
export function useNotificationCenter(userId: string, role: string | null) {
  const navigation = useNavigation();
  const { locale } = useI18n();
  // A new user or language starts a new, empty list. Otherwise the same one survives blur and
  // focus with its items.
  const list = useMemo(() => new NotificationList(userId, locale), [userId, locale]);
  const { pages } = list;
  const { reload, listProps, retry } = usePagedListGuard(pages);
  useFocusEffect(
    useCallback(() => {
      void pages.recover();
      return () => pages.close();
    }, [pages]),
  );
  useNetworkForegroundRefresh('notifications:center', pages.recover);

  const { run: openOne } = useOneAtATime();
  const open = useCallback(
    (item: NotificationItem) =>
      void openOne(async () => {
        // Waits two seconds at most, and a failed marking does not stop the page from opening.
        await list.markRead(item);
        // The user may have left the screen during that wait, and must not be pulled to another
        // page.
        if (navigation.isFocused()) openTabPage(destinationOf(item, role));
      }),
    [list, navigation, openOne, role],
  );
  const markingAll = useOneAtATime();

  const { items, run, error } = useObservableState(pages.state);
  const marking = useObservableState(list.marking);
  return {
    items,
    run,
    failed: error === 'first' || marking.failed,
    nextPageFailed: error === 'next',
    listProps,
    reload,
    loadMore: retry,
    open,
    markAllRead: () => void markingAll.run(list.markAllRead),
  };
}
