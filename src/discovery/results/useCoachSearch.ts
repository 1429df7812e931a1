import { useEffect, useMemo } from 'react';

import { useNetworkForegroundRefresh } from '@/navigation/useNetworkForegroundRefresh';
import { useHeldState } from '@/runtime/heldState';

import { type CoachSearchInput, tryNormalizeCoachSearchParams } from '../searchParams';
import { coachPages } from './coachPages';

/**
 * Searches coaches page by page. Every new `input` record begins a new search, even an equal one:
 * keep it between renders, or the wait before the search never ends.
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

  const { items, latest, nextCursor, run, error } = useHeldState(pages.state);
  const loading = run === 'loading';
  const refreshing = run === 'refreshing';
  return {
    items,
    /** How many coaches match on all pages. */
    total: latest?.total ?? 0,
    loading,
    refreshing,
    loadingMore: run === 'loadingMore',
    error,
    /** The search is known to find nobody. */
    empty: !loading && !error && items.length === 0,
    hasMore: Boolean(nextCursor),
    params,
    loadMore: pages.loadMore,
    refresh() {
      if (!refreshing) void pages.reload();
    },
    /** Begins again, also while the list is being refreshed. */
    retry: () => void pages.reload(),
  };
}

export type CoachSearchState = ReturnType<typeof useCoachSearch>;
