import { useEffect, useMemo, useState } from 'react';
import {
  type FlatListProps,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  Platform,
} from 'react-native';

/** Gives whether the page arrived; a list that has no further page says yes, too. */
type PageLoader = () => Promise<boolean>;

type ScrollEvent = NativeSyntheticEvent<NativeScrollEvent>;

/** In a browser, a scroll after such a rest is a new one of the user's and not the last one's end. */
const REST_MS = 250;

function isNearEnd({ contentOffset, contentSize, layoutMeasurement }: NativeScrollEvent): boolean {
  const below = contentSize.height - layoutMeasurement.height - contentOffset.y;
  return below <= layoutMeasurement.height / 2;
}

/**
 * A list reports its end again whenever its content changes its height, as it does when the spinner
 * of a failed page goes away. So a page that failed is asked for again only when the user scrolls
 * at the end of the list, or presses "retry".
 */
class PageGuard {
  private running = false;
  private failed = false;
  /** The user has scrolled since the failure. */
  private scrolled = false;
  private lastScroll = 0;
  private list = 0;

  constructor(private load: PageLoader) {}

  loadWith(load: PageLoader) {
    this.load = load;
  }

  reachEnd = () => {
    if (!this.failed || this.scrolled) void this.run();
  };

  beginScroll = ({ nativeEvent }: ScrollEvent) => {
    this.scrolled = true;
    if (this.failed && isNearEnd(nativeEvent)) void this.run();
  };

  /** Browsers do not tell when a scroll begins. */
  scroll = (event: ScrollEvent) => {
    const now = Date.now();
    const isNew = now - this.lastScroll >= REST_MS;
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
  /** To be spread on the list. */
  listProps: Pick<FlatListProps<unknown>, 'onEndReached' | 'onScroll' | 'onScrollBeginDrag'>;
  retry: () => void;
  /** The list begins anew: what failed or still runs belonged to the old one. */
  reset: () => void;
}

/** Asks for a list's next page whenever the user comes to its end. */
export function usePageGuard(load: PageLoader): PageGuardHandle {
  const [guard] = useState(() => new PageGuard(load));
  useEffect(() => guard.loadWith(load), [guard, load]);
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
