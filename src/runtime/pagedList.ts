import { heldState } from './heldState';

/** A page as a service gives it. It may say more, such as how many entries there are in all. */
export interface ListPage<Item> {
  items: Item[];
  /** Where the next page begins; empty or missing on the last one. */
  nextCursor?: string | null | undefined;
}

type PageAnswer<Page, Failure> = { ok: true; data: Page } | { ok: false; error: Failure };

interface PagedListOptions<Item, Page, Failure> {
  /** Asks for the page at a cursor, or for the first one. Never rejects. */
  load: (cursor: string | undefined, signal: AbortSignal) => Promise<PageAnswer<Page, Failure>>;
  idOf: (item: Item) => string;
}

interface PagedListState<Item, Page, Failure> {
  /** The entries loaded so far, in page order. */
  items: Item[];
  /** The page that came last. */
  latest?: Page | undefined;
  nextCursor?: string | null | undefined;
  /** What the list is busy with: its first page, the same once more, or the page after the last. */
  run?: 'loading' | 'refreshing' | 'loadingMore' | undefined;
  /** Why the last request failed; what was loaded before stays. */
  error?: Failure | undefined;
}

interface PageRequest {
  cursor?: string;
  /** The reader may be far down the list and has not asked for a new one. */
  keepsPlace?: boolean;
}

/**
 * A list that comes page after page. At most one request is on its way: a new one ends the one
 * before, and its answer changes nothing any more. Another search, filter or user is another list.
 */
export class PagedList<Item, Page extends ListPage<Item>, Failure> {
  readonly state = heldState<PagedListState<Item, Page, Failure>>({ items: [], run: 'loading' });
  private opening: ReturnType<typeof setTimeout> | undefined;
  private request: AbortController | undefined;
  /** A service that names a page twice would never let the list end. */
  private readonly usedCursors = new Set<string>();
  /** The next page was asked for, and has not come. */
  private awaitedCursor: string | undefined;

  constructor(private readonly options: PagedListOptions<Item, Page, Failure>) {}

  /** Loads the first page after a wait, in which another list may still take this one's place. */
  open(waitMs: number): void {
    this.opening = setTimeout(() => void this.reload(), waitMs);
  }

  close(): void {
    clearTimeout(this.opening);
    this.request?.abort();
  }

  /** Gives whether the first page arrived. */
  reload = (): Promise<boolean> => this.load({});

  /**
   * Reloads without a sign of it, for when the list may be out of date: an unchanged first page keeps the pages below it, and the page
   * that the reader was waiting for follows.
   */
  recover = async (): Promise<boolean> => {
    if (!(await this.load({ keepsPlace: true }))) return false;
    const { nextCursor } = this.state.read();
    return nextCursor && nextCursor === this.awaitedCursor ? this.loadMore() : true;
  };

  /** Gives whether the next page arrived; yes, too, when there is none. */
  loadMore = async (): Promise<boolean> => {
    const { nextCursor: cursor, run } = this.state.read();
    if (!cursor || this.usedCursors.has(cursor)) return true;
    this.awaitedCursor = cursor;
    return run ? false : this.load({ cursor });
  };

  private async load(page: PageRequest): Promise<boolean> {
    this.close();
    const request = new AbortController();
    this.request = request;
    this.state.change({ run: this.runFor(page), error: undefined });

    const answer = await this.options.load(page.cursor, request.signal);
    if (request.signal.aborted) return false;
    const change = answer.ok ? this.take(answer.data, page) : { error: answer.error };
    this.state.change({ run: undefined, ...change });
    return answer.ok;
  }

  private runFor({ cursor, keepsPlace }: PageRequest) {
    if (cursor) return 'loadingMore';
    const { items, error, run } = this.state.read();
    // A list that could not be loaded is not known to be empty: this is still its first page.
    const isFirst = items.length === 0 && (error !== undefined || run === 'loading');
    if (isFirst) return 'loading';
    return keepsPlace ? undefined : 'refreshing';
  }

  /** Only here does the next page's place move, so that paging goes on after a failure. */
  private take(latest: Page, { cursor, keepsPlace }: PageRequest) {
    const { idOf } = this.options;
    const { items, nextCursor } = latest;
    const held = this.state.read().items;
    const isHeld = items.every((item, place) => {
      const known = held[place];
      return known !== undefined && idOf(known) === idOf(item);
    });
    if (keepsPlace && isHeld && nextCursor && held.length > items.length) {
      return { latest, items: [...items, ...held.slice(items.length)] };
    }

    if (!cursor) {
      this.usedCursors.clear();
      return { latest, nextCursor, items };
    }
    this.usedCursors.add(cursor);
    this.awaitedCursor = undefined;
    const known = new Set(held.map(idOf));
    const added = items.filter((item) => !known.has(idOf(item)));
    return { latest, nextCursor, items: [...held, ...added] };
  }
}
