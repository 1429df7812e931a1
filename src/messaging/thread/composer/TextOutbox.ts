import { oneByOne } from '@/platform/oneByOne';
import { randomUuid } from '@/platform/randomUuid';
import { inTime } from '@/runtime/network/abortSignals';
import type { ApiFailure } from '@/runtime/network/apiClient';
import { networkFailure } from '@/runtime/network/networkFailure';
import { signedInUserSignal } from '@/runtime/network/requestOwnership';
import { ObservableState } from '@/runtime/ObservableState';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';

import { sendText } from '../../messagesApi';
import type { DeliveryStatus, PendingMessage, ThreadMessage } from '../../messageTypes';
import { orderIdOfThread } from '../orderContexts';
import type { ThreadVisit } from '../ThreadVisit';
import type { ComposerDraft } from './ComposerDraft';

/** The longest time that a text waits to be stored before it is sent. */
const STORE_WAIT_MS = 1_000;

export const RISK_BLOCKED = 'MESSAGE_RISK_BLOCKED';

export interface UnsentText {
  pending: PendingMessage;
  errorCode?: string | undefined;
  /**
   * The text has failed before or was restored from the device, so the composer may contain it,
   * too.
   */
  isRepeat: boolean;
}

/** A text from the queue stays there until the server responds to it. */
function statusAfter({ failure, status }: ApiFailure, wasQueued: boolean): DeliveryStatus {
  return failure === 'offline' || (wasQueued && status === 0) ? 'queued' : 'failed';
}

export function localMessage(pending: PendingMessage, senderUserId: string): ThreadMessage {
  const { threadId, clientMessageId, content, createdAt } = pending;
  return {
    id: `local-${clientMessageId}`,
    threadId,
    senderUserId,
    clientMessageId,
    messageType: 'text',
    content,
    riskCheckStatus: 'passed',
    isSystemMessage: false,
    readAt: null,
    editedAt: null,
    recalledAt: null,
    createdAt,
    attachments: [],
    contextOrderId: null,
  };
}

function lengthBucket({ length }: string) {
  if (length > 300) return 'long';
  return length > 100 ? 'medium' : 'short';
}

/** Whether most of a text is left in what the user has typed, apart from one changed place. */
function keepsMostOf(text: string, typed: string): boolean {
  const shorter = Math.min(text.length, typed.length);
  let start = 0;
  while (start < shorter && text[start] === typed[start]) start += 1;
  let end = 0;
  while (start + end < shorter && text.at(-1 - end) === typed.at(-1 - end)) end += 1;
  return start + end > text.length / 2;
}

interface Dependencies {
  userId: string;
  visit: ThreadVisit;
  draft: ComposerDraft;
  save: (pending: PendingMessage[]) => Promise<void>;
}

/**
 * The texts that the server has not confirmed. Each is stored on the device before it is sent, and
 * stays there until the server confirms it or the conversation shows it.
 */
export class TextOutbox {
  readonly state = new ObservableState<{ texts: readonly UnsentText[] }>({ texts: [] });
  /**
   * The id of the unsent text that the user is correcting in the composer. Once most of it has been
   * deleted there, what follows is a new text.
   */
  private correctedId: string | undefined;

  private readonly userSignal = signedInUserSignal();
  private readonly inTurn = oneByOne();

  constructor(private readonly deps: Dependencies) {
    const { state } = deps.draft;
    state.subscribe(() => {
      const corrected = this.withId(this.correctedId ?? null)?.pending.content ?? '';
      if (!keepsMostOf(corrected, state.read().text)) this.correctedId = undefined;
    });
  }

  /** Sends the composer's text. Returns the message if it was rejected for its content. */
  async send(): Promise<PendingMessage | undefined> {
    const { visit, draft } = this.deps;
    const page = visit.record.read().data;
    const { text, sending } = draft.state.read();
    const content = text.trim();
    // A failed text is put back into the composer. Sending it again uses its first id, so that it
    // cannot arrive twice.
    const earlier = this.find((one) => one.content === content);
    const threadId = earlier?.pending.threadId || visit.sendThread();
    if (!content || sending || !page || !threadId) return undefined;

    const clientMessageId = earlier?.pending.clientMessageId ?? randomUuid();
    const corrected = earlier ? undefined : this.correctedId;
    if (corrected) this.remove(corrected);
    void this.sendQueued(clientMessageId);
    const pending: PendingMessage = {
      threadId,
      clientMessageId,
      content,
      createdAt: this.timeOfNext(),
      attempts: 1,
      status: 'sending',
    };
    draft.state.change({ sending: true });
    trackMobileEvent('message_send_attempt', {
      thread_type: page.thread.threadType,
      length_bucket: lengthBucket(content),
      context_order: orderIdOfThread(page, threadId) ?? 'general',
    });
    visit.showEnd();
    const stored = [this.put({ pending, isRepeat: false }), draft.clearIfEqual(content)];
    await inTime(null, STORE_WAIT_MS, () => Promise.all(stored)).catch(() => undefined);
    const failure = await this.deliver(pending, earlier?.pending.status === 'queued');
    if (failure) this.bringBack(pending);
    draft.state.change({ sending: false });
    return failure?.error === RISK_BLOCKED ? pending : undefined;
  }

  /** Sends an unsent text again under its first id. This may run at the same time as `send`. */
  async retry(clientMessageId: string | null): Promise<PendingMessage | undefined> {
    const text = this.withId(clientMessageId);
    if (!text || text.pending.status === 'sending') return undefined;
    const queue = this.sendQueued();
    this.deps.visit.showEnd();
    await (text.pending.status === 'queued' ? queue : this.deliver(this.beginAgain(text)));
    const refused = this.withId(clientMessageId);
    return refused?.errorCode === RISK_BLOCKED ? refused.pending : undefined;
  }

  /**
   * Sends each text that waits for a connection once, in the order in which they were written, and
   * before any that is written from now on.
   */
  async sendQueued(exceptId?: string): Promise<void> {
    const queued = this.state.read().texts.filter(({ pending }) => pending.status === 'queued');
    const others = queued.filter(({ pending }) => pending.clientMessageId !== exceptId);
    await Promise.all(others.map((text) => this.deliver(this.beginAgain(text), true)));
  }

  /**
   * Moves a rejected text from the queue to the composer, unless the user is writing another one
   * there.
   */
  edit({ clientMessageId, content }: PendingMessage): void {
    this.deps.draft.fillIfEmpty(content);
    if (this.deps.draft.equals(content)) this.remove(clientMessageId);
  }

  /** Removes an unsent text from the queue, but not from the composer. */
  readonly discard = (clientMessageId: string | null): void => {
    const text = this.withId(clientMessageId);
    if (text && text.pending.status !== 'sending') this.remove(text.pending.clientMessageId);
  };

  restore(stored: readonly PendingMessage[]): void {
    const restored = stored
      .filter(({ clientMessageId }) => !this.withId(clientMessageId))
      .map((pending): UnsentText => ({ pending, isRepeat: true }));
    void this.setTexts([...restored, ...this.state.read().texts]);
    this.correctedId ??= this.find(({ content }) => this.deps.draft.equals(content))?.pending
      .clientMessageId;
    this.dropDelivered();
  }

  /** Removes the texts that the conversation already shows as the user's own messages. */
  readonly dropDelivered = (): void => {
    const { userId, visit, draft } = this.deps;
    const shown = visit.record.read().data?.messages ?? [];
    for (const { pending, isRepeat } of this.state.read().texts) {
      const isShown = shown.some(
        (one) => one.clientMessageId === pending.clientMessageId && one.senderUserId === userId,
      );
      if (!isShown) continue;
      if (isRepeat) void draft.clearIfEqual(pending.content);
      this.remove(pending.clientMessageId);
    }
  };

  /**
   * Returns the present time, but none before the newest message: if the device's clock is behind,
   * the text would otherwise appear far up in the conversation, out of sight.
   */
  private timeOfNext(): string {
    const newest = this.deps.visit.record.read().data?.messages.at(-1)?.createdAt ?? '';
    const now = new Date().toISOString();
    return now > newest ? now : newest;
  }

  private beginAgain({ pending: earlier }: UnsentText): PendingMessage {
    const threadId = earlier.threadId || this.deps.visit.sendThread() || '';
    const createdAt = this.timeOfNext();
    const pending: PendingMessage = { ...earlier, threadId, createdAt, status: 'sending' };
    void this.put({ pending, isRepeat: true });
    return pending;
  }

  /** Sends one text at a time, so that none overtakes another. */
  private deliver(pending: PendingMessage, wasQueued = false): Promise<ApiFailure | undefined> {
    return this.inTurn(() => this.deliverNext(pending, wasQueued));
  }

  private async deliverNext(
    pending: PendingMessage,
    wasQueued: boolean,
  ): Promise<ApiFailure | undefined> {
    const { userId, visit } = this.deps;
    // The text has been corrected meanwhile, or turned out to be delivered.
    if (!this.withId(pending.clientMessageId)) return undefined;
    // An earlier text has found no connection, or the user has signed out meanwhile.
    const mustWait = this.userSignal.aborted || this.find(({ status }) => status === 'queued');
    const result = mustWait
      ? networkFailure('offline')
      : await sendText(pending.threadId, pending.clientMessageId, pending.content);
    if (result.ok) {
      const message = localMessage(pending, userId);
      visit.add({ ...message, id: result.data.messageId ?? message.id });
      const threadType = visit.record.read().data?.thread.threadType ?? 'unknown';
      trackMobileEvent('message_send_success', { thread_type: threadType });
      return undefined;
    }
    // The response was lost, but the text has arrived over the live channel.
    if (!this.withId(pending.clientMessageId)) return undefined;
    const failed = { ...pending, status: statusAfter(result, wasQueued) };
    void this.put({ pending: failed, errorCode: result.error, isRepeat: true });
    trackMobileEvent('message_send_failed', { error_code: result.error });
    return result;
  }

  /** Puts a failed text back into the composer, where it can be corrected. */
  private bringBack({ clientMessageId, content }: PendingMessage): void {
    const { draft } = this.deps;
    draft.fillIfEmpty(content);
    if (draft.equals(content)) this.correctedId = clientMessageId;
  }

  private find(matches: (pending: PendingMessage) => boolean): UnsentText | undefined {
    return this.state.read().texts.find(({ pending }) => matches(pending));
  }

  private withId(id: string | null): UnsentText | undefined {
    return this.find(({ clientMessageId }) => clientMessageId === id);
  }

  private without(id: string): UnsentText[] {
    return this.state.read().texts.filter(({ pending }) => pending.clientMessageId !== id);
  }

  private put(text: UnsentText): Promise<void> {
    return this.setTexts([...this.without(text.pending.clientMessageId), text]);
  }

  private remove(id: string): void {
    void this.setTexts(this.without(id));
  }

  private setTexts(texts: UnsentText[]): Promise<void> {
    // Stored first, because the conversation may end with its last text.
    const saved = this.deps.save(texts.map(({ pending }) => pending));
    this.state.change({ texts });
    return saved;
  }
}
