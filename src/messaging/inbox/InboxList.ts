import { isWithinLast } from '@/domain/durations';
import { delay } from '@/runtime/network/abortSignals';
import type { ApiFailure } from '@/runtime/network/apiClient';
import { ObservableState } from '@/runtime/ObservableState';
import { PagedList } from '@/runtime/PagedList';

import { isTransientMessageLoadFailure, MESSAGE_RETRY_DELAY_MS } from '../loadFailures';
import { fetchThreads } from '../messagesApi';
import type {
  MessagesCatchUpSnapshot,
  MessageThreadListPage,
  MessageThreadSummary,
  ThreadFilter,
} from '../messageTypes';
import { readInboxCache, writeInboxCache } from '../store/messageThreadCache';

const FRESH_MS = 45_000;

interface InboxQuery {
  userId: string | undefined;
  filter: ThreadFilter;
  query: string;
}

type LoadFailure = Pick<ApiFailure, 'error' | 'failure'>;

const rowIdentity = ({ viewerRole, counterpart, id }: MessageThreadSummary) =>
  `${viewerRole}:${counterpart.userId || id}`;

/**
 * The conversations of one user that match a filter and a search. A change of these needs a new
 * list.
 */
export class InboxList {
  readonly pages = new PagedList<MessageThreadSummary, MessageThreadListPage, LoadFailure>({
    idOf: rowIdentity,
    // A new message moves its conversation to the top.
    placeOf: (row) => `${rowIdentity(row)} ${row.lastMessageAt}`,
    load: (cursor, signal) => (this.newestPage = this.loadPage(cursor, signal)),
  });
  readonly state = new ObservableState({
    /** Whether the copy on the device, which may have rows to show, is still being read. */
    isReadingCopy: true,
    /** Whether the rows may be out of date. */
    isDeviceCopy: false,
  });
  private isOpen = false;
  private newestPage: Promise<unknown> | undefined;
  private loadedAt = 0;
  private hasRetried = false;

  constructor(private readonly search: InboxQuery) {}

  open(): void {
    this.isOpen = true;
    void this.showDeviceCopy();
  }

  close(): void {
    this.isOpen = false;
    this.pages.close();
  }

  readonly refreshUnlessFresh = () =>
    isWithinLast(FRESH_MS, this.loadedAt) ? undefined : this.pages.recover();

  readonly endFreshness = (): void => {
    this.loadedAt = 0;
  };

  /** Updates rows that the user has read elsewhere. They may be too far down to be loaded again. */
  showAsRead(threadIds: readonly string[]): void {
    const readRow = (row: MessageThreadSummary) =>
      row.unread && threadIds.includes(row.id) ? { ...row, unread: false } : row;
    this.pages.state.change({ items: this.pages.state.read().items.map(readRow) });
  }

  remove(threadIds: readonly string[]): void {
    const { items } = this.pages.state.read();
    this.pages.state.change({ items: items.filter(({ id }) => !threadIds.includes(id)) });
  }

  readonly refresh = (): void => void this.pages.reload();

  /**
   * Reloads after a change. A page that is still being loaded may be older than the change, but on a
   * slow connection it is shown first.
   */
  readonly catchUp = async (): Promise<MessagesCatchUpSnapshot | undefined> => {
    await this.newestPage;
    const isLoaded = this.isOpen && (await this.pages.recover());
    const { latest } = this.pages.state.read();
    return isLoaded && latest ? { messagesUnread: latest.unreadCount } : undefined;
  };

  private async loadPage(cursor: string | undefined, signal: AbortSignal) {
    const result = await this.fetchPage(cursor, signal);
    if (!result.ok) {
      // Otherwise the notice about the failure would stay after the connection has returned.
      this.endFreshness();
      const isOutdated = !cursor && !signal.aborted && isTransientMessageLoadFailure(result);
      if (isOutdated) this.state.change({ isDeviceCopy: true });
      return { ok: false, error: result } as const;
    }
    const { items } = result.data;
    const shown = new Set(cursor && this.pages.state.read().items.map(rowIdentity));
    if (items.some((row) => shown.has(rowIdentity(row)))) {
      return { ok: false, error: { error: 'THREAD_PAGE_INVALID' } } as const;
    }
    if (signal.aborted) return result;
    this.hasRetried = false;
    this.state.change({ isDeviceCopy: false });
    if (!cursor) {
      this.loadedAt = Date.now();
      const owner = this.copyOwner();
      if (owner) void writeInboxCache(owner, items);
    }
    return result;
  }

  /** Retries a transient failure of the first page, but only once until a load succeeds. */
  private async fetchPage(cursor: string | undefined, signal: AbortSignal) {
    const { filter, query } = this.search;
    const request = { filter, query, cursor, signal };
    const result = await fetchThreads(request);
    if (cursor || this.hasRetried || !isTransientMessageLoadFailure(result)) return result;
    await delay(MESSAGE_RETRY_DELAY_MS, signal).catch(() => undefined);
    if (signal.aborted) return result;
    this.hasRetried = true;
    return fetchThreads(request);
  }

  private async showDeviceCopy(): Promise<void> {
    const owner = this.copyOwner();
    const items = owner ? await readInboxCache(owner) : null;
    this.state.change({ isReadingCopy: false });
    if (!items?.length || this.pages.state.read().latest) return;
    this.pages.state.change({ items });
    this.state.change({ isDeviceCopy: true });
  }

  /** Returns the owner of the copy on the device. Filtered lists and searches are not stored. */
  private copyOwner(): string | undefined {
    const { userId, filter, query } = this.search;
    return filter === 'all' && !query ? userId : undefined;
  }
}
