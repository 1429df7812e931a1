import type { Locale } from '@/i18n/locales';
import { normalizeMessageThreadResourceId } from '@/navigation/threadId';
import type { ApiFailure } from '@/runtime/network/apiClient';
import { ObservableState } from '@/runtime/ObservableState';
import { RecordLoader } from '@/runtime/RecordLoader';

import { isTransientMessageLoadFailure, MESSAGE_RETRY_DELAY_MS } from '../loadFailures';
import { readRealtimeMessage } from '../messageRecords';
import { fetchThread, markThreadsRead } from '../messagesApi';
import type { MessageThreadPage, ThreadMessage } from '../messageTypes';
import { ownThreadChanges } from '../ownThreadChanges';
import { dismissReadThreads, endReading } from '../readNotifications';
import {
  mergeMessagesByIdentity,
  messageIdentity,
  overlaps,
  withNewestPage,
  withOlderPage,
} from './mergeMessages';
import { contextOfOrder, orderIdOfThread, sendThreadOf } from './orderContexts';

interface VisitState {
  /** The booking that new messages are about. */
  selectedOrderId?: string | undefined;
  /** Whether only the messages of that booking are shown. */
  isFiltered: boolean;
  /** The booking that the conversation was opened for. */
  openedOrderId?: string | undefined;
  loadingOlder: boolean;
  /** The newest page could not be loaded, and is about to be loaded again. */
  retryPending: boolean;
  /** The thread does not exist, or does not belong to the user. */
  isGone: boolean;
  /** Each increase scrolls the list to the newest message. */
  scrollsToEnd: number;
}

interface Visit {
  userId: string;
  /** The id as received from the link or the caller, before it is normalized. */
  threadId: string;
  orderId: string | undefined;
  onFullLoad: (page: MessageThreadPage) => void;
  onGone: () => void;
}

/** Loads the messages of a conversation for one screen, and marks those as read that it shows. */
export class ThreadVisit {
  readonly state;
  private readonly loader = new RecordLoader<MessageThreadPage>((page) => {
    this.state.change({ retryPending: false });
    this.receive(page);
    this.visit.onFullLoad(page);
  });
  /** The messages loaded so far, as one page. */
  readonly record = this.loader.state;
  /** Empty if the screen was opened with an invalid id. */
  private readonly threadId: string;
  private locale: Locale = 'en';
  private isOpen = false;
  private hasRetried = false;
  private hasMarkedAll = false;
  /** Whether the list shows the newest message. */
  private isAtEnd = true;
  /** Messages that arrived while the reader was looking at older ones. */
  private unseen: ThreadMessage[] = [];
  private readonly markedRead = new Set<string>();
  private retryTimer: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly visit: Visit) {
    this.threadId = normalizeMessageThreadResourceId(visit.threadId) ?? '';
    this.state = new ObservableState<VisitState>({
      selectedOrderId: visit.orderId,
      openedOrderId: visit.orderId,
      isFiltered: false,
      loadingOlder: false,
      retryPending: false,
      isGone: false,
      scrollsToEnd: 0,
    });
  }

  /** Called when the screen is focused, also on the return from another one. */
  enter(locale: Locale): void {
    this.locale = locale;
    this.isOpen = true;
    this.hasRetried = false;
    this.hasMarkedAll = false;
    if (this.threadId) void this.load();
    else this.end();
  }

  /** Called when a link or a notification opens the conversation that is already shown. */
  reopen(orderId: string | undefined): void {
    const openedOrderId = orderId ?? this.state.read().openedOrderId;
    const selectedOrderId = orderId ?? this.state.read().selectedOrderId;
    this.state.change({ openedOrderId, selectedOrderId, isFiltered: false });
    this.showEnd();
    void this.load();
  }

  /** Scrolls to the newest message, for example to the one that the user is sending. */
  showEnd(): void {
    this.state.change({ scrollsToEnd: this.state.read().scrollsToEnd + 1 });
  }

  readonly showsEnd = (): boolean => this.isAtEnd;

  /** Called when the list reaches or leaves its newest message. */
  readonly setAtEnd = (isAtEnd: boolean): void => {
    if (isAtEnd === this.isAtEnd) return;
    this.isAtEnd = isAtEnd;
    if (!isAtEnd) endReading();
    const page = this.record.read().data;
    if (page) this.showNew(page);
  };

  /** Stops loading, so that no message is marked as read while the screen is not visible. */
  leave(): void {
    this.isOpen = false;
    endReading();
    this.loader.close();
    clearTimeout(this.retryTimer);
  }

  readonly isShown = (): boolean => this.isOpen;

  readonly selectOrder = (selectedOrderId: string | undefined) =>
    this.state.change({ selectedOrderId, isFiltered: selectedOrderId !== undefined });

  /** Returns the thread for a new message, or undefined before the page has loaded. */
  sendThread(): string | undefined {
    const page = this.record.read().data;
    return page && sendThreadOf(page, this.state.read().selectedOrderId);
  }

  /** Returns whether the newest page arrived. */
  readonly load = async (): Promise<boolean> => {
    if (!this.isOpen) return false;
    await this.loader.refresh(this.fetchNewest);
    return this.isOpen && this.record.read().error === undefined;
  };

  /** Loads for a user who pressed "Try again". */
  readonly retry = (): void => void this.loader.retry(this.fetchNewest);

  private readonly fetchNewest = async (signal: AbortSignal) => {
    const result = await this.fetchNewestPages(signal);
    if (signal.aborted) return result;
    clearTimeout(this.retryTimer);
    if (!result.ok) {
      this.fail(result);
      return result;
    }
    this.hasRetried = false;
    return { ok: true, data: withNewestPage(this.record.read().data, result.data) } as const;
  };

  /**
   * Fetches one page. If the reader is looking at older messages, fetches all pages down to those,
   * because a gap would remove them.
   */
  private async fetchNewestPages(signal: AbortSignal) {
    const request = { locale: this.locale, signal };
    const shown = this.record.read().data;
    let result = await fetchThread(this.threadId, request);
    while (result.ok && shown && !this.isAtEnd && !overlaps(shown, result.data)) {
      const newer = result.data;
      if (!newer.nextBefore) break;
      const older = await fetchThread(this.threadId, { ...request, before: newer.nextBefore });
      result = older.ok ? { ok: true, data: withOlderPage(newer, older.data) } : older;
    }
    return result;
  }

  /**
   * Asks the server whether it has a message, also when the screen is not shown. Returns undefined
   * if it does not respond.
   */
  async isDelivered(clientMessageId: string): Promise<boolean | undefined> {
    const result = await fetchThread(this.threadId, { locale: this.locale });
    if (!result.ok) return undefined;
    return result.data.messages.some((one) => one.clientMessageId === clientMessageId);
  }

  /** Returns false only if older messages could not be loaded. */
  readonly loadOlder = async (): Promise<boolean> => {
    const before = this.record.read().data?.nextBefore;
    if (!before || !this.isOpen) return true;
    this.state.change({ loadingOlder: true });
    const result = await fetchThread(this.threadId, { locale: this.locale, before });
    this.state.change({ loadingOlder: false });
    if (!result.ok) {
      if (isRefusal(result)) this.end();
      return false;
    }
    const page = this.record.read().data;
    // A full load may have replaced the list meanwhile.
    if (page?.nextBefore !== before) return true;
    this.record.change({ data: withOlderPage(page, result.data) });
    const { selectedOrderId, isFiltered } = this.state.read();
    const showsNothing =
      isFiltered &&
      contextOfOrder(page, selectedOrderId) &&
      result.data.messages.every(({ contextOrderId }) => contextOrderId !== selectedOrderId);
    return showsNothing && result.data.nextBefore !== before ? this.loadOlder() : true;
  };

  readonly takeLiveInsert = (payload: unknown): void => {
    const message = readRealtimeMessage(payload);
    const page = this.record.read().data;
    if (message && page?.relatedThreadIds.includes(message.threadId)) this.add(message);
  };

  /** Keeps a copy that is already shown, since it may contain more, such as attachments. */
  add(message: ThreadMessage): void {
    const page = this.record.read().data;
    const identity = messageIdentity(message);
    if (!page || page.messages.some((one) => messageIdentity(one) === identity)) return;
    const added = { ...message, contextOrderId: orderIdOfThread(page, message.threadId) };
    const data = { ...page, messages: mergeMessagesByIdentity(page.messages, [added]) };
    this.receive(data);
    this.record.change({ data });
  }

  /** Called before a page is shown. */
  private receive(page: MessageThreadPage): void {
    const known = new Set(this.record.read().data?.messages.map(messageIdentity));
    this.unseen.push(...this.receivedIn(page).filter((one) => !known.has(messageIdentity(one))));
    this.showNew(page);
  }

  /**
   * Marks messages as read once the reader sees them, which is at the end of the list. The filter is
   * removed if it would hide a new one.
   */
  private showNew(page: MessageThreadPage): void {
    if (!this.isAtEnd) return;
    const { selectedOrderId, isFiltered } = this.state.read();
    const hidesNew = this.unseen.some((one) => one.contextOrderId !== selectedOrderId);
    this.unseen = [];
    this.state.change({ isFiltered: isFiltered && !hidesNew });
    void this.markRead(page);
  }

  private receivedIn({ messages }: MessageThreadPage): ThreadMessage[] {
    return messages.filter(({ senderUserId }) => senderUserId !== this.visit.userId);
  }

  /**
   * Marks all threads the first time, since older pages may contain unread messages, too. After
   * that, marks only threads with new messages: each marking changes the thread, which reloads the
   * conversation.
   */
  private async markRead(page: MessageThreadPage): Promise<void> {
    // A text can arrive after its sender has left, who has not seen what others wrote meanwhile.
    if (!this.isOpen) return;
    const unread = this.receivedIn(page).filter(
      (one) => !one.readAt && !this.markedRead.has(messageIdentity(one)),
    );
    const threadIds = this.hasMarkedAll
      ? unread.map(({ threadId }) => threadId)
      : page.relatedThreadIds;
    if (threadIds.length === 0) return;
    const result = await markThreadsRead(threadIds, this.visit.userId);
    if (!result.ok) return;
    this.hasMarkedAll = true;
    // Whoever has left the end meanwhile has not read what arrived since.
    const isReading = this.isOpen && this.isAtEnd;
    dismissReadThreads(isReading ? threadIds : [], page.thread.counterpart.displayName);
    for (const message of unread) this.markedRead.add(messageIdentity(message));
    ownThreadChanges.notify({ threadIds: page.relatedThreadIds, change: 'read' });
  }

  private fail(failure: ApiFailure): void {
    if (isRefusal(failure)) return this.end();
    const retryPending = isTransientMessageLoadFailure(failure) && !this.hasRetried;
    if (retryPending) {
      this.hasRetried = true;
      this.retryTimer = setTimeout(() => void this.load(), MESSAGE_RETRY_DELAY_MS);
    }
    this.state.change({ retryPending });
  }

  private end(): void {
    this.leave();
    this.visit.onGone();
    this.record.change({ data: undefined });
    this.state.change({ isGone: true });
  }
}

const isRefusal = ({ status }: ApiFailure) => status === 403 || status === 404;
