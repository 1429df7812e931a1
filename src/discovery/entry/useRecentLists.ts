import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useMemo, useState } from 'react';

import { useNetworkForegroundRefresh } from '@/navigation/useNetworkForegroundRefresh';

import {
  clearRecentlyViewedCoaches,
  getRecentlyViewedCoaches,
  removeRecentlyViewedCoach,
  type RecentlyViewedCoach,
} from '../recent/recentlyViewed';
import {
  clearSearchHistory,
  getSearchHistory,
  removeSearchHistory,
  type SearchHistoryEntry,
} from '../recent/searchHistory';

/** Keeps the current state when both lists are empty, to avoid a needless re-render. */
function replace<Entry>(entries: Entry[]) {
  return (shown: Entry[]) => (entries.length + shown.length === 0 ? shown : entries);
}

/**
 * The recent searches and viewed coaches on this device, read again when the screen gains focus or
 * the app returns.
 */
export function useRecentLists() {
  const [searches, setSearches] = useState<SearchHistoryEntry[]>([]);
  const [coaches, setCoaches] = useState<RecentlyViewedCoach[]>([]);

  const read = useCallback(() => {
    void Promise.all([getSearchHistory(), getRecentlyViewedCoaches()]).then((lists) => {
      setSearches(replace(lists[0]));
      setCoaches(replace(lists[1]));
    });
  }, []);
  useFocusEffect(read);
  // The dates of a search can pass while the app is away.
  useNetworkForegroundRefresh('search:recent', read);

  // Every change resolves to the new list.
  const changes = useMemo(
    () => ({
      removeSearch: (id: string) => void removeSearchHistory(id).then(setSearches),
      clearSearches: () => void clearSearchHistory().then(setSearches),
      removeCoach: (id: string) => void removeRecentlyViewedCoach(id).then(setCoaches),
      clearCoaches: () => void clearRecentlyViewedCoaches().then(setCoaches),
    }),
    [],
  );
  return { searches, coaches, ...changes };
}
