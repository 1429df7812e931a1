import { useCallback, useEffect, useMemo, useState } from 'react';
import {
  type FlatListProps,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  Platform,
} from 'react-native';

/** Returns whether the page was loaded, and true when there is no further page. */
type PageLoader = () => Promise<boolean>;

type ScrollEvent = NativeSyntheticEvent<NativeScrollEvent>;

/** In a browser, a scroll event after a pause of this length starts a new scroll by the user. */
const PAUSE_MS = 250;

function isNearEnd({ contentOffset, contentSize, layoutMeasurement }: NativeScrollEvent): boolean {
  const below = contentSize.height - layoutMeasurement.height - contentOffset.y;
  return below <= layoutMeasurement.height / 2;
}

/**
 * A list calls `onEndReached` again whenever its content changes its height, for example when the
 * spinner of a failed page disappears. So a failed page is loaded again only when the user scrolls
 * at the end of the list or presses "retry".
 */
class PageGuard {
  private running = false;
  private failed = false;
  /** Whether the user has scrolled since the failure. */
  private scrolled = false;
  private lastScroll = 0;
  private list = 0;

  constructor(private load: PageLoader) {}

  setLoader(load: PageLoader) {
    this.load = load;
  }

  reachEnd = () => {
    if (!this.failed || this.scrolled) void this.run();
  };

  beginScroll = ({ nativeEvent }: ScrollEvent) => {
    this.scrolled = true;
    if (this.failed && isNearEnd(nativeEvent)) void this.run();
  };

  /** Browsers have no event for the start of a scroll. */
  scroll = (event: ScrollEvent) => {
    const now = Date.now();
    const isNew = now - this.lastScroll >= PAUSE_MS;
    this.lastScroll = now;
    if (isNew || this.scrolled) this.beginScroll(event);
  };

  retry = () => void this.run();

  reset = () => {
    this.list += 1;
    this.running = false;
    this.failed = false;
  };

  private async run() {
    if (this.running) return;
    const { list } = this;
    this.running = true;
    let loaded = false;
    try {
      loaded = await this.load();
    } finally {
      if (list === this.list) {
        this.running = false;
        this.failed = !loaded;
        this.scrolled = false;
        this.lastScroll = Date.now();
      }
    }
  }
}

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
