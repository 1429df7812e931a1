import { useFocusEffect, useRoute } from '@react-navigation/native';
import { useCallback } from 'react';

import { type ChangedRecords, recordChanges } from '@/runtime/recordChanges';

import { useNetworkForegroundRefresh } from './useNetworkForegroundRefresh';

/**
 * Loads a page's data whenever it may be out of date: when the page is focused, when a link or
 * notification opens it again, when the app or the connection returns, and when another screen has
 * changed these records. Memoize `load`, because a new function is called at once. Each page needs
 * its own key.
 */
export function usePageLoad(
  key: string,
  load: () => unknown,
  records: ChangedRecords | undefined = undefined,
  /** Used when the app or the connection returns, for pages whose `load` may use a cache. */
  reload = load,
): void {
  const { params } = useRoute();
  useFocusEffect(
    useCallback(() => {
      void load();
      // A link to the page that is already open only changes its parameters.
      // eslint-disable-next-line react-hooks/exhaustive-deps
    }, [load, params]),
  );
  useNetworkForegroundRefresh(key, reload);
  useFocusEffect(
    useCallback(
      () => (records ? recordChanges.subscribe(records, () => void load()) : undefined),
      [records, load],
    ),
  );
}
