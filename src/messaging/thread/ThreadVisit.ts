import type { Locale } from '@/i18n/locales';
import { normalizeMessageThreadResourceId } from '@/navigation/threadId';
import { heldState } from '@/runtime/heldState';

import { isTransientMessageLoadFailure, MESSAGE_RETRY_DELAY_MS } from '../loadFailures';
import { readRealtimeMessage } from '../messageRecords';
import { fetchThread, markThreadsRead, type MessageApiFailure } from '../messageService';
import type { MessageThreadPage, ThreadMessage } from '../messageTypes';
import { ownThreadChanges } from '../ownThreadChanges';
import { mergeMessagesByIdentity, withNewestPage, withOlderPage } from './mergeMessages';
import { contextOfOrder, orderIdOfThread, sendThreadOf } from './orderContexts';

interface VisitState {
  page?: MessageThreadPage | undefined;
  selectedOrderId?: string | undefined;
  loadingOlder: boolean;
  retryPending: boolean;
  /** Why the last full load failed. */
  error?: string | undefined;
  /** The thread does not exist, or is not the user's. */
  isGone: boolean;
}

interface Visit {
  userId: string;
  /** As the link or the caller gave it. */
  threadId: string;
  orderId: string | undefined;
  onFullLoad: (page: MessageThreadPage) => void;
  onGone: () => void;
}

/** The messages that one screen shows of a conversation, and how they are loaded. */
export class ThreadVisit {
  readonly state;
  private readonly threadId: string | null;
  private locale: Locale = 'en';
  private isOpen = false;
  private request: AbortController | undefined;
  private hasRetried = false;
  private retryTimer: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly visit: Visit) {
    this.threadId = normalizeMessageThreadResourceId(visit.threadId);
    this.state = heldState<VisitState>({
      selectedOrderId: visit.orderId,
      loadingOlder: false,
      retryPending: false,
      isGone: false,
    });
  }

  /** When the screen comes to the front, also after another one. */
  enter(locale: Locale): void {
    this.locale = locale;
    this.isOpen = true;
    this.hasRetried = false;
    void this.load();
  }

  /** Nothing is loaded, and so nothing marked as read, for a screen that nobody sees. */
  leave(): void {
    this.isOpen = false;
    this.request?.abort();
    clearTimeout(this.retryTimer);
  }

  selectOrder = (selectedOrderId: string | undefined) => this.state.change({ selectedOrderId });

  /** Where a new message goes; nowhere before the page has come. */
  sendThread(): string | undefined {
    const { page, selectedOrderId } = this.state.read();
    return page && sendThreadOf(page, selectedOrderId);
  }

  load = async (): Promise<void> => {
    if (!this.isOpen) return;
    if (!this.threadId) return this.end();
    this.request?.abort();
    this.request = new AbortController();
    const { signal } = this.request;
    if (this.state.read().error) this.state.change({ error: undefined });
    const result = await fetchThread(this.threadId, { locale: this.locale, signal });
    if (signal.aborted) return;
    clearTimeout(this.retryTimer);
    if (!result.ok) return this.fail(result);

    this.hasRetried = false;
    const page = withNewestPage(this.state.read().page, result.data);
    this.state.change({ page, retryPending: false });
    this.visit.onFullLoad(page);
    void this.markRead(page.relatedThreadIds ?? [this.threadId]);
  };

  /** Gives whether older messages arrived; yes, too, when there are none. */
  loadOlder = async (): Promise<boolean> => {
    const before = this.state.read().page?.nextBefore;
    if (!before || !this.threadId || !this.isOpen) return true;
    this.state.change({ loadingOlder: true });
    const result = await fetchThread(this.threadId, { locale: this.locale, before });
    this.state.change({ loadingOlder: false });
    if (!result.ok) {
      if (isRefusal(result)) this.end();
      return false;
    }
    const { page, selectedOrderId } = this.state.read();
    // A full load may have begun the list anew meanwhile.
    if (page?.nextBefore !== before) return true;
    this.state.change({ page: withOlderPage(page, result.data) });
    const showsNothing =
      contextOfOrder(page, selectedOrderId) &&
      result.data.messages.every(({ contextOrderId }) => contextOrderId !== selectedOrderId);
    return showsNothing && result.data.nextBefore !== before ? this.loadOlder() : true;
  };

  takeLiveInsert = (payload: unknown): void => {
    const message = readRealtimeMessage(payload);
    const { page } = this.state.read();
    const related = page?.relatedThreadIds ?? [this.threadId];
    if (!message || !related.includes(message.threadId)) return;
    this.add(message);
    if (message.senderUserId !== this.visit.userId) void this.markRead([message.threadId]);
  };

  /** A copy that is shown already knows more, such as its attachments, and stays. */
  add(message: ThreadMessage): void {
    const { page } = this.state.read();
    if (!page) return;
    const added = { ...message, contextOrderId: orderIdOfThread(page, message.threadId) };
    const messages = mergeMessagesByIdentity([added], page.messages);
    this.state.change({ page: { ...page, messages } });
  }

  private async markRead(threadIds: string[]): Promise<void> {
    const result = await markThreadsRead(threadIds, this.visit.userId);
    if (result.ok) ownThreadChanges.tell();
  }

  private fail(failure: MessageApiFailure): void {
    if (isRefusal(failure)) return this.end();
    const retryPending = isTransientMessageLoadFailure(failure) && !this.hasRetried;
    if (retryPending) {
      this.hasRetried = true;
      this.retryTimer = setTimeout(() => void this.load(), MESSAGE_RETRY_DELAY_MS);
    }
    this.state.change({ retryPending, error: retryPending ? undefined : failure.error });
  }

  private end(): void {
    this.leave();
    this.visit.onGone();
    this.state.change({ page: undefined, isGone: true });
  }
}

const isRefusal = ({ status }: MessageApiFailure) => status === 403 || status === 404;
