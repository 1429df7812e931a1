import { useEffect, useMemo, useSyncExternalStore } from 'react';

import { useNetworkForegroundRefresh } from '@/navigation/useNetworkForegroundRefresh';

import type { CoachSearchInput } from '../searchParams';
import { CoachListing } from './coachListing';

/**
 * Searches coaches page by page. Every new `input` record begins a new search, even an equal one:
 * keep it between renders, or the wait before the search never ends.
 */
export function useCoachSearch(input: CoachSearchInput, debounceMs = 400) {
  const listing = useMemo(() => new CoachListing(input), [input]);
  useEffect(() => {
    listing.open(debounceMs);
    return () => listing.close();
  }, [listing, debounceMs]);

  const { params, loadMore, refresh, retry, recover } = listing;
  useNetworkForegroundRefresh(`search:coaches:${JSON.stringify(params)}`, recover);

  const { run, ...state } = useSyncExternalStore(listing.state.subscribe, listing.state.read);
  const loading = run === 'loading';
  return {
    ...state,
    loading,
    refreshing: run === 'refreshing',
    loadingMore: run === 'loadingMore',
    /** The search is known to find nobody. */
    empty: !loading && !state.error && state.items.length === 0,
    params,
    loadMore,
    refresh,
    retry,
  };
}

export type CoachSearchState = ReturnType<typeof useCoachSearch>;
