import { useCallback, useEffect, useMemo, useState } from 'react';
import { type FlatListProps, Platform } from 'react-native';

import { PageGuard, type PageLoader } from './PageGuard';

interface PageGuardHandle {
  /** Spread these on the list. */
  listProps: Pick<FlatListProps<unknown>, 'onEndReached' | 'onScroll' | 'onScrollBeginDrag'>;
  retry: () => void;
  /**
   * Call it when the list is replaced: a failure or a running load of the old list no longer
   * counts.
   */
  reset: () => void;
}

/** Loads a list's next page whenever the user reaches its end. */
export function usePageGuard(load: PageLoader): PageGuardHandle {
  const [guard] = useState(() => new PageGuard(load));
  useEffect(() => guard.setLoader(load), [guard, load]);
  return useMemo(
    () => ({
      listProps: {
        onEndReached: guard.reachEnd,
        ...(Platform.OS === 'web'
          ? { onScroll: guard.scroll }
          : { onScrollBeginDrag: guard.beginScroll }),
      },
      retry: guard.retry,
      reset: guard.reset,
    }),
    [guard],
  );
}

/** Loads a `PagedList`'s next page whenever the user reaches its end; `reload` starts it anew. */
export function usePagedListGuard(pages: { loadMore: PageLoader; reload: () => Promise<unknown> }) {
  const { reset, ...guard } = usePageGuard(pages.loadMore);
  const reload = useCallback(() => {
    reset();
    void pages.reload();
  }, [pages, reset]);
  return { ...guard, reload };
}
