import type { Locale } from '@/i18n/locales';

import type { MessageThreadPage } from '../messageTypes';
import { ComposerDraft } from './composer/ComposerDraft';
import { PhotoOutbox } from './composer/PhotoOutbox';
import { TextOutbox } from './composer/TextOutbox';
import { StoredThread } from './StoredThread';
import { ThreadVisit } from './ThreadVisit';

/**
 * The logic of the thread screen, without its components: loading, writing, sending and storing.
 */
export class Conversation {
  readonly visit: ThreadVisit;
  readonly draft: ComposerDraft;
  readonly texts: TextOutbox;
  readonly photos: PhotoOutbox;
  private readonly stored: StoredThread;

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

  close(): void {
    this.leave();
    this.endOnceSent();
  }

  private async takeFullLoad(page: MessageThreadPage): Promise<void> {
    await this.stored.authorize(page, (restored) => {
      // The draft is restored first, because a text that turns out to be delivered removes it
      // again.
      this.draft.restore(restored.draft);
      this.texts.restore(restored.pending);
    });
  }

  /** Waits for a send that is still running, because it must remove its caption from the device. */
  private endOnceSent(): void {
    const { state } = this.draft;
    if (!state.read().sending) return this.end();
    const stop = state.subscribe(() => {
      if (state.read().sending) return;
      stop();
      this.end();
    });
  }

  private end(): void {
    this.stored.close();
    this.photos.discardAll();
  }
}
