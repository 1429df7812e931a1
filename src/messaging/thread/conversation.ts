import type { Locale } from '@/i18n/locales';

import type { MessageThreadPage } from '../messageTypes';
import { ComposerDraft } from './composer/ComposerDraft';
import { PhotoOutbox } from './composer/PhotoOutbox';
import { TextOutbox } from './composer/TextOutbox';
import { StoredThread } from './StoredThread';
import { ThreadVisit } from './ThreadVisit';

export type Conversation = ReturnType<typeof createConversation>;

/**
 * The logic of the thread screen, without its components: loading, writing, sending and storing.
 */
export function createConversation(userId: string, threadId: string, orderId?: string) {
  const stored = new StoredThread(userId, threadId);
  const visit: ThreadVisit = new ThreadVisit({
    userId,
    threadId,
    orderId,
    onFullLoad: (page) => void takeFullLoad(page),
    onGone: () => stored.revoke(),
  });
  const draft = new ComposerDraft(stored.saveDraft);
  const texts = new TextOutbox({ userId, visit, draft, save: stored.savePending });
  const photos = new PhotoOutbox(userId, visit, draft);
  visit.state.subscribe(texts.dropDelivered);
  visit.state.subscribe(photos.dropDelivered);

  async function takeFullLoad(page: MessageThreadPage): Promise<void> {
    await stored.authorize(page, (restored) => {
      // The draft is restored first, because a text that turns out to be delivered removes it
      // again.
      draft.fillIfEmpty(restored.draft);
      texts.restore(restored.pending);
    });
    await stored.savePage(page);
  }

  function end(): void {
    stored.close();
    photos.discardAll();
  }

  /** Waits for a send that is still running, because it must remove its caption from the device. */
  function endOnceSent(): void {
    if (!draft.state.read().sending) return end();
    const stop = draft.state.subscribe(() => {
      if (draft.state.read().sending) return;
      stop();
      end();
    });
  }

  return {
    userId,
    threadId,
    visit,
    draft,
    texts,
    photos,
    /** Returns whether a thread belongs to this conversation. */
    includes(id: string): boolean {
      const { page } = visit.state.read();
      return id === threadId || Boolean(page?.relatedThreadIds.includes(id.toLowerCase()));
    },
    enter(locale: Locale): void {
      stored.renew();
      visit.enter(locale);
    },
    leave(): void {
      visit.leave();
      draft.flush();
    },
    close(): void {
      visit.leave();
      draft.flush();
      endOnceSent();
    },
  };
}
