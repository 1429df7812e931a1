import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';

/** Returns whether the page was loaded, and true when there is no further page. */
export type PageLoader = () => Promise<boolean>;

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
export class PageGuard {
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

  readonly reachEnd = () => {
    if (!this.failed || this.scrolled) void this.run();
  };

  readonly beginScroll = ({ nativeEvent }: ScrollEvent) => {
    this.scrolled = true;
    if (this.failed && isNearEnd(nativeEvent)) void this.run();
  };

  /** Browsers have no event for the start of a scroll. */
  readonly scroll = (event: ScrollEvent) => {
    const now = Date.now();
    const isNew = now - this.lastScroll >= PAUSE_MS;
    this.lastScroll = now;
    if (isNew || this.scrolled) this.beginScroll(event);
  };

  readonly retry = () => void this.run();

  readonly reset = () => {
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
