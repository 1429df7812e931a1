import { useEffect, useMemo } from 'react';

import { useNetworkForegroundRefresh } from '@/navigation/useNetworkForegroundRefresh';
import { useObservableState } from '@/runtime/ObservableState';

import { type CoachSearchInput, tryNormalizeCoachSearchParams } from '../searchParams';
import { coachPages } from './coachPages';

/**
 * Searches for coaches page by page. Every new `input` object starts a new search, even if its
 * values are equal, so it must be memoized. Otherwise, the debounce never ends.
 */
export function useCoachSearch(input: CoachSearchInput, debounceMs = 400) {
  const { params, pages, waitMs } = useMemo(() => {
    const firstPage = { ...input, page: 1, cursor: undefined };
    const { params, error } = tryNormalizeCoachSearchParams(firstPage);
    return { params, pages: coachPages(params, error), waitMs: error ? 0 : debounceMs };
  }, [input, debounceMs]);
  useEffect(() => {
    pages.open(waitMs);
    return () => pages.close();
  }, [pages, waitMs]);
  useNetworkForegroundRefresh(`search:coaches:${JSON.stringify(params)}`, pages.recover);

  const { items, latest, nextCursor, run, error } = useObservableState(pages.state);
  const loading = run === 'loading';
  const refreshing = run === 'refreshing';
  const empty = !loading && !error && items.length === 0;
  return {
    items,
    /** The number of matches on all pages; undefined until it is known. */
    total: empty || items.length > 0 ? latest?.total : undefined,
    loading,
    refreshing,
    loadingMore: run === 'loadingMore',
    error,
    /** True when the search has completed without results. */
    empty,
    hasMore: Boolean(nextCursor),
    params,
    loadMore: pages.loadMore,
    refresh() {
      if (!refreshing) void pages.reload();
    },
    /** Starts again from the first page, also during a refresh. */
    retry: () => void pages.reload(),
  };
}

export type CoachSearchState = ReturnType<typeof useCoachSearch>;
