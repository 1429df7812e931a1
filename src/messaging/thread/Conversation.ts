import type { Locale } from '@/i18n/locales';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';
import { signedInUserSignal } from '@/runtime/network/requestOwnership';

import type { MessageThreadPage } from '../messageTypes';
import { ComposerDraft } from './composer/ComposerDraft';
import { PhotoOutbox } from './composer/PhotoOutbox';
import { TextOutbox } from './composer/TextOutbox';
import { StoredThread } from './StoredThread';
import { ThreadVisit } from './ThreadVisit';

/** Conversations whose screen has closed, but which still have something to send. */
const unfinished = new Set<Conversation>();

/** Returns the conversation that a thread belongs to, if it is still sending or has picked photos. */
export function findUnfinished(userId: string, threadId: string): Conversation | undefined {
  return [...unfinished].find((one) => one.userId === userId && one.includes(threadId));
}

/**
 * The logic of the thread screen, without its components: loading, writing, sending and storing.
 */
export class Conversation {
  readonly visit: ThreadVisit;
  readonly draft: ComposerDraft;
  readonly texts: TextOutbox;
  readonly photos: PhotoOutbox;
  private readonly stored: StoredThread;
  private readonly userSignal = signedInUserSignal();
  private stopFollowing: (() => void) | undefined;

  constructor(
    readonly userId: string,
    readonly threadId: string,
    orderId?: string,
  ) {
    const stored = new StoredThread(userId, threadId);
    const visit = new ThreadVisit({
      userId,
      threadId,
      orderId,
      onFullLoad: (page) => void this.takeFullLoad(page),
      onGone: () => stored.revoke(),
    });
    const draft = new ComposerDraft(stored.saveDraft);
    this.stored = stored;
    this.visit = visit;
    this.draft = draft;
    this.texts = new TextOutbox({ userId, visit, draft, save: stored.savePending });
    this.photos = new PhotoOutbox(userId, visit, draft);
    visit.record.subscribe(this.texts.dropDelivered);
    visit.record.subscribe(this.photos.dropDelivered);
    for (const { state } of [draft, this.texts, this.photos]) state.subscribe(this.endIfFinished);
  }

  /** Returns whether a thread belongs to this conversation. */
  includes(id: string): boolean {
    const page = this.visit.record.read().data;
    return id === this.threadId || Boolean(page?.relatedThreadIds.includes(id.toLowerCase()));
  }

  enter(locale: Locale): void {
    this.stored.renew();
    this.visit.enter(locale);
  }

  leave(): void {
    this.visit.leave();
    this.draft.flush();
  }

  /** Called when a screen shows the conversation, which may be an unfinished one. */
  open(): void {
    unfinished.delete(this);
    this.stopFollowing ??= mobileNetworkRuntime.subscribeHealth(({ online }) => {
      if (online) void this.texts.sendQueued();
    });
  }

  /** Ends the conversation, or leaves it to finish what is under way and to keep picked photos. */
  close(): void {
    this.leave();
    unfinished.add(this);
    this.userSignal.addEventListener('abort', this.endIfFinished);
    this.endIfFinished();
  }

  private readonly endIfFinished = (): void => {
    if (!unfinished.has(this) || this.isWaiting()) return;
    unfinished.delete(this);
    this.userSignal.removeEventListener('abort', this.endIfFinished);
    this.stopFollowing?.();
    this.stopFollowing = undefined;
    this.draft.flush();
    this.stored.close();
    this.photos.discardAll();
  };

  /** Whether there is something left to do without a screen. Failed texts are stored. */
  private isWaiting(): boolean {
    if (this.userSignal.aborted || this.visit.state.read().isGone) return false;
    return (
      this.draft.state.read().sending ||
      this.photos.state.read().drafts.length > 0 ||
      this.texts.state.read().texts.some(({ pending }) => pending.status !== 'failed')
    );
  }

  private async takeFullLoad(page: MessageThreadPage): Promise<void> {
    await this.stored.authorize(page, (restored) => {
      // The draft is restored first, because a text that turns out to be delivered removes it
      // again.
      this.draft.restore(restored.draft);
      this.texts.restore(restored.pending);
    });
    // The page has just arrived, so there is a connection, whatever the device reports.
    void this.texts.sendQueued();
  }
}
