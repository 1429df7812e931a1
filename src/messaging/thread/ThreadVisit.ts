import type { Locale } from '@/i18n/locales';
import { normalizeMessageThreadResourceId } from '@/navigation/threadId';
import type { ApiFailure } from '@/runtime/network/apiClient';
import { ObservableState } from '@/runtime/ObservableState';

import { isTransientMessageLoadFailure, MESSAGE_RETRY_DELAY_MS } from '../loadFailures';
import { readRealtimeMessage } from '../messageRecords';
import { fetchThread, markThreadsRead } from '../messagesApi';
import type { MessageThreadPage, ThreadMessage } from '../messageTypes';
import { ownThreadChanges } from '../ownThreadChanges';
import { dismissMessageNotifications } from '../readNotifications';
import {
  mergeMessagesByIdentity,
  messageIdentity,
  withNewestPage,
  withOlderPage,
} from './mergeMessages';
import { contextOfOrder, orderIdOfThread, sendThreadOf } from './orderContexts';

interface VisitState {
  page?: MessageThreadPage | undefined;
  /** The booking that new messages are about. */
  selectedOrderId?: string | undefined;
  /** Whether only the messages of that booking are shown. */
  isFiltered: boolean;
  /** The booking that the conversation was opened for. */
  openedOrderId?: string | undefined;
  loadingOlder: boolean;
  retryPending: boolean;
  /** The error code of the last full load, if it failed. */
  error?: string | undefined;
  /** The thread does not exist, or does not belong to the user. */
  isGone: boolean;
}

interface Visit {
  userId: string;
  /** The id as received from the link or the caller, before it is normalized. */
  threadId: string;
  orderId: string | undefined;
  onFullLoad: (page: MessageThreadPage) => void;
  onGone: () => void;
}

/** Loads the messages of a conversation for one screen, and marks them as read. */
export class ThreadVisit {
  readonly state;
  private readonly threadId: string | null;
  private locale: Locale = 'en';
  private isOpen = false;
  private request: AbortController | undefined;
  private hasRetried = false;
  private hasMarkedAll = false;
  private readonly markedRead = new Set<string>();
  private retryTimer: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly visit: Visit) {
    this.threadId = normalizeMessageThreadResourceId(visit.threadId);
    this.state = new ObservableState<VisitState>({
      selectedOrderId: visit.orderId,
      openedOrderId: visit.orderId,
      isFiltered: false,
      loadingOlder: false,
      retryPending: false,
      isGone: false,
    });
  }

  /** Called when the screen is focused, also on the return from another one. */
  enter(locale: Locale): void {
    this.locale = locale;
    this.isOpen = true;
    this.hasRetried = false;
    this.hasMarkedAll = false;
    void this.load();
  }

  /** Called when a link or a notification opens the conversation that is already shown. */
  reopen(orderId: string | undefined): void {
    const openedOrderId = orderId ?? this.state.read().openedOrderId;
    const selectedOrderId = orderId ?? this.state.read().selectedOrderId;
    this.state.change({ openedOrderId, selectedOrderId, isFiltered: false });
    void this.load();
  }

  /** Stops loading, so that no message is marked as read while the screen is not visible. */
  leave(): void {
    this.isOpen = false;
    this.request?.abort();
    clearTimeout(this.retryTimer);
  }

  readonly isShown = (): boolean => this.isOpen;

  readonly selectOrder = (selectedOrderId: string | undefined) =>
    this.state.change({ selectedOrderId, isFiltered: selectedOrderId !== undefined });

  /** Returns the thread for a new message, or undefined before the page has loaded. */
  sendThread(): string | undefined {
    const { page, selectedOrderId } = this.state.read();
    return page && sendThreadOf(page, selectedOrderId);
  }

  /** Returns whether the newest page arrived. */
  readonly load = async (): Promise<boolean> => {
    if (!this.isOpen) return false;
    if (!this.threadId) return this.end();
    this.request?.abort();
    this.request = new AbortController();
    const { signal } = this.request;
    if (this.state.read().error) this.state.change({ error: undefined });
    const result = await fetchThread(this.threadId, { locale: this.locale, signal });
    if (signal.aborted) return false;
    clearTimeout(this.retryTimer);
    if (!result.ok) return this.fail(result);

    this.hasRetried = false;
    const page = withNewestPage(this.state.read().page, result.data);
    this.state.change({ retryPending: false });
    this.showPage(page);
    this.visit.onFullLoad(page);
    return true;
  };

  /** Returns false only if older messages could not be loaded. */
  readonly loadOlder = async (): Promise<boolean> => {
    const before = this.state.read().page?.nextBefore;
    if (!before || !this.threadId || !this.isOpen) return true;
    this.state.change({ loadingOlder: true });
    const result = await fetchThread(this.threadId, { locale: this.locale, before });
    this.state.change({ loadingOlder: false });
    if (!result.ok) {
      if (isRefusal(result)) this.end();
      return false;
    }
    const { page, selectedOrderId, isFiltered } = this.state.read();
    // A full load may have replaced the list meanwhile.
    if (page?.nextBefore !== before) return true;
    this.state.change({ page: withOlderPage(page, result.data) });
    const showsNothing =
      isFiltered &&
      contextOfOrder(page, selectedOrderId) &&
      result.data.messages.every(({ contextOrderId }) => contextOrderId !== selectedOrderId);
    return showsNothing && result.data.nextBefore !== before ? this.loadOlder() : true;
  };

  readonly takeLiveInsert = (payload: unknown): void => {
    const message = readRealtimeMessage(payload);
    const { page } = this.state.read();
    if (message && page?.relatedThreadIds.includes(message.threadId)) this.add(message);
  };

  /** Keeps a copy that is already shown, since it may contain more, such as attachments. */
  add(message: ThreadMessage): void {
    const { page } = this.state.read();
    const identity = messageIdentity(message);
    if (!page || page.messages.some((one) => messageIdentity(one) === identity)) return;
    const added = { ...message, contextOrderId: orderIdOfThread(page, message.threadId) };
    const messages = mergeMessagesByIdentity(page.messages, [added]);
    this.showPage({ ...page, messages });
  }

  /** Removes the filter if it would hide a new message, because that message is marked as read. */
  private showPage(page: MessageThreadPage): void {
    const { page: before, selectedOrderId, isFiltered } = this.state.read();
    const known = new Set(before?.messages.map(messageIdentity));
    const hidesNew = this.receivedIn(page).some(
      (one) => one.contextOrderId !== selectedOrderId && !known.has(messageIdentity(one)),
    );
    this.state.change({ page, isFiltered: isFiltered && !hidesNew });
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
    dismissMessageNotifications(threadIds);
    for (const message of unread) this.markedRead.add(messageIdentity(message));
    ownThreadChanges.notify({ threadIds: page.relatedThreadIds, change: 'read' });
  }

  private fail(failure: ApiFailure): false {
    if (isRefusal(failure)) return this.end();
    const retryPending = isTransientMessageLoadFailure(failure) && !this.hasRetried;
    if (retryPending) {
      this.hasRetried = true;
      this.retryTimer = setTimeout(() => void this.load(), MESSAGE_RETRY_DELAY_MS);
    }
    this.state.change({ retryPending, error: retryPending ? undefined : failure.error });
    return false;
  }

  private end(): false {
    this.leave();
    this.visit.onGone();
    this.state.change({ page: undefined, isGone: true });
    return false;
  }
}

const isRefusal = ({ status }: ApiFailure) => status === 403 || status === 404;
