import { keyValueStore } from '@/platform/keyValueStore';

import { EMPTY_REVIEW, formOfDraft, type ReviewDraft } from './reviewForm';

const WRITE_DELAY_MS = 500;

/** The unfinished review of one order, kept on the device. No failure of the store gets out. */
export class ReviewDraftStore {
  private readonly key: string;
  private waiting: { draft: ReviewDraft; timer: ReturnType<typeof setTimeout> } | undefined;

  constructor(
    orderId: string,
    private readonly ownerId: string,
  ) {
    this.key = `review-draft:${orderId}`;
  }

  async read(): Promise<ReviewDraft> {
    try {
      const text = await keyValueStore.getItem(this.key);
      return text ? formOfDraft(JSON.parse(text)) : EMPTY_REVIEW;
    } catch {
      await this.remove();
      return EMPTY_REVIEW;
    }
  }

  /** Writes once the typing rests. */
  keep(draft: ReviewDraft): void {
    this.takeWaiting();
    this.waiting = { draft, timer: setTimeout(() => this.flush(), WRITE_DELAY_MS) };
  }

  /** Writes now what still waits. */
  flush(): void {
    const draft = this.takeWaiting();
    if (!draft) return;
    const text = JSON.stringify({ ...draft, ownerId: this.ownerId });
    keyValueStore.setItem(this.key, text).catch(() => undefined);
  }

  /** A write that still waits would bring the draft back. */
  async remove(): Promise<void> {
    this.takeWaiting();
    await keyValueStore.removeItem(this.key).catch(() => undefined);
  }

  private takeWaiting(): ReviewDraft | undefined {
    const { waiting } = this;
    clearTimeout(waiting?.timer);
    this.waiting = undefined;
    return waiting?.draft;
  }
}
