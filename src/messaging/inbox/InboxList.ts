import type { ApiFailure } from '@/runtime/network/apiClient';
import { ObservableState } from '@/runtime/ObservableState';

import {
  isExpectedMessageLoadCancellation,
  isTransientMessageLoadFailure,
  MESSAGE_RETRY_DELAY_MS,
} from '../loadFailures';
import { fetchThreads } from '../messagesApi';
import type { MessagesCatchUpSnapshot, MessageThreadSummary, ThreadFilter } from '../messageTypes';
import { readInboxCache, writeInboxCache } from '../store/messageThreadCache';

const FRESH_MS = 45_000;

export interface InboxState {
  items: MessageThreadSummary[];
  /** The first page is loading. This includes the wait before its retry. */
  loading: boolean;
  /** Only set for a refresh that the user requested. */
  refreshing: boolean;
  loadingMore: boolean;
  /** The rows may be out of date. */
  isDeviceCopy: boolean;
  error?: Pick<ApiFailure, 'error' | 'failure'> | undefined;
}

interface InboxQuery {
  userId: string | undefined;
  filter: ThreadFilter;
  query: string;
}

const rowIdentity = ({ viewerRole, counterpart, id }: MessageThreadSummary) =>
  `${viewerRole}:${counterpart.userId || id}`;

/**
 * Returns the loaded rows below the newest page, if the last row of that page has not changed.
 * Otherwise rows may be missing in between, and none are returned.
 */
function rowsBelow(loaded: MessageThreadSummary[], newest: MessageThreadSummary[]) {
  const last = newest.at(-1);
  if (!last) return [];
  const index = loaded.findIndex(
    (row) => rowIdentity(row) === rowIdentity(last) && row.lastMessageAt === last.lastMessageAt,
  );
  const shown = new Set(newest.map(rowIdentity));
  return index < 0 ? [] : loaded.slice(index + 1).filter((row) => !shown.has(rowIdentity(row)));
}

/**
 * The conversations of one user that match a filter and a search. A change of these needs a new
 * list.
 */
export class InboxList {
  readonly state = new ObservableState<InboxState>({
    items: [],
    loading: true,
    refreshing: false,
    loadingMore: false,
    isDeviceCopy: false,
  });
  private isOpen = false;
  private request: AbortController | undefined;
  private firstPageLoad: Promise<MessagesCatchUpSnapshot | undefined> | undefined;
  private nextCursor: string | null = null;
  private hasServerPage = false;
  private freshUntil = 0;
  private hasRetried = false;
  private retryTimer: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly search: InboxQuery) {}

  open(): void {
    this.isOpen = true;
    void this.showDeviceCopy();
  }

  close(): void {
    this.isOpen = false;
    this.request?.abort();
    this.firstPageLoad = undefined;
    clearTimeout(this.retryTimer);
  }

  readonly refreshUnlessFresh = () =>
    Date.now() < this.freshUntil ? undefined : this.loadFirstPage();

  readonly endFreshness = (): void => {
    this.freshUntil = 0;
  };

  /** Updates rows that the user has read elsewhere. They may be too far down to be loaded again. */
  showAsRead(threadIds: readonly string[]): void {
    const readRow = (row: MessageThreadSummary) =>
      row.unread && threadIds.includes(row.id) ? { ...row, unread: false } : row;
    this.state.change({ items: this.state.read().items.map(readRow) });
  }

  remove(threadIds: readonly string[]): void {
    const { items } = this.state.read();
    this.state.change({ items: items.filter(({ id }) => !threadIds.includes(id)) });
  }

  readonly refresh = (): void => {
    this.state.change({ refreshing: true });
    void this.loadFirstPage();
  };

  readonly retry = (): void => {
    this.state.change({ loading: true });
    void this.loadFirstPage();
  };

  /**
   * The page that is being loaded may be older than the change, so it is followed by another load.
   */
  readonly catchUp = async (): Promise<MessagesCatchUpSnapshot | undefined> => {
    await this.firstPageLoad;
    return this.loadFirstPage();
  };

  /** Returns false only if the next page could not be loaded. */
  readonly loadMore = async (): Promise<boolean> => {
    // An empty list also reports that its end was reached.
    if (this.state.read().items.length === 0) return true;
    while (this.firstPageLoad) await this.firstPageLoad;
    const cursor = this.nextCursor;
    if (!cursor || !this.isOpen || this.state.read().loadingMore) return true;
    this.state.change({ loadingMore: true });
    const result = await this.fetch(cursor);
    if (!result) return true;

    const { items } = this.state.read();
    const loaded = new Set(items.map(rowIdentity));
    if (!result.ok || result.data.items.some((row) => loaded.has(rowIdentity(row)))) {
      const error = result.ok ? { error: 'THREAD_PAGE_INVALID' } : result;
      this.state.change({ loadingMore: false, error });
      return false;
    }
    this.applyPage([...items, ...result.data.items], result.data.nextCursor);
    return true;
  };

  private async loadFirstPage(): Promise<MessagesCatchUpSnapshot | undefined> {
    if (!this.isOpen) return undefined;
    this.firstPageLoad ??= this.fetchFirstPage();
    return this.firstPageLoad;
  }

  private async fetchFirstPage(): Promise<MessagesCatchUpSnapshot | undefined> {
    this.state.change({ loadingMore: false });
    const result = await this.fetch();
    if (!result) return undefined;
    this.firstPageLoad = undefined;
    if (!result.ok) {
      this.fail(result);
      return undefined;
    }
    const { items, nextCursor } = result.data;
    const { items: loaded, refreshing } = this.state.read();
    // Only a refresh that the user requested removes the rows further down.
    const below = this.hasServerPage && nextCursor && !refreshing ? rowsBelow(loaded, items) : [];
    this.applyPage([...items, ...below], below.length > 0 ? this.nextCursor : nextCursor);
    this.freshUntil = Date.now() + FRESH_MS;
    const owner = this.copyOwner();
    if (owner) writeInboxCache(owner, items).catch(() => undefined);
    return { messagesUnread: result.data.unreadCount };
  }

  /** Aborts the previous request. Returns undefined if this one was aborted, too. */
  private async fetch(cursor?: string) {
    this.request?.abort();
    this.request = new AbortController();
    const { signal } = this.request;
    const { filter, query } = this.search;
    const result = await fetchThreads({ filter, query, cursor, signal });
    return signal.aborted ? undefined : result;
  }

  /** Only a successful load changes the cursor, so that paging continues after a failed refresh. */
  private applyPage(items: MessageThreadSummary[], nextCursor: string | null): void {
    this.nextCursor = nextCursor;
    this.hasServerPage = true;
    this.hasRetried = false;
    clearTimeout(this.retryTimer);
    this.settle({ items, loadingMore: false, isDeviceCopy: false, error: undefined });
  }

  private fail(failure: ApiFailure): void {
    const hasRows = this.state.read().items.length > 0;
    if (!isTransientMessageLoadFailure(failure)) {
      this.settle({ error: failure });
    } else if (!this.hasRetried) {
      this.hasRetried = true;
      this.retryTimer = setTimeout(() => void this.loadFirstPage(), MESSAGE_RETRY_DELAY_MS);
      this.settle({ loading: !hasRows, error: undefined });
    } else if (hasRows && isExpectedMessageLoadCancellation(failure)) {
      this.settle({});
    } else {
      this.settle({ error: failure, isDeviceCopy: hasRows });
    }
  }

  private settle(changes: Partial<InboxState>): void {
    this.state.change({ loading: false, refreshing: false, ...changes });
  }

  private async showDeviceCopy(): Promise<void> {
    const owner = this.copyOwner();
    const items = owner ? await readInboxCache(owner) : null;
    if (!items?.length || this.hasServerPage || !this.isOpen) return;
    this.state.change({ items, isDeviceCopy: true, loading: false });
  }

  /** Returns the owner of the copy on the device. Filtered lists and searches are not stored. */
  private copyOwner(): string | undefined {
    const { userId, filter, query } = this.search;
    return filter === 'all' && !query ? userId : undefined;
  }
}
