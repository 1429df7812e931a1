import { useFocusEffect, useRoute } from '@react-navigation/native';
import { useCallback, useEffect } from 'react';

import { type ChangedRecords, recordChanges } from '@/runtime/recordChanges';

import { useNetworkForegroundRefresh } from './useNetworkForegroundRefresh';

/**
 * Loads what a page shows whenever it may be out of date: when the page comes into view, when a link
 * or notification opens it once more, when the app or the connection comes back, and when a screen
 * anywhere has changed these records. Keep `load` between renders: a new one is called at once. Two
 * pages must not share a key.
 */
export function usePageLoad(
  key: string,
  load: () => unknown,
  records: ChangedRecords | undefined = undefined,
): void {
  const { params } = useRoute();
  useFocusEffect(
    useCallback(() => {
      void load();
      // A link to the page in front only gives it new parameters.
      // eslint-disable-next-line react-hooks/exhaustive-deps
    }, [load, params]),
  );
  useNetworkForegroundRefresh(key, load);
  useEffect(
    () => (records ? recordChanges.subscribe(records, () => void load()) : undefined),
    [records, load],
  );
}
