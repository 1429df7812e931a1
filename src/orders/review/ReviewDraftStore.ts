import { keyValueStore } from '@/platform/keyValueStore';

import { EMPTY_REVIEW, formOfDraft, type ReviewDraft } from './reviewForm';

const WRITE_DELAY_MS = 500;

/** Stores the unfinished review of one order on the device. Storage errors are ignored. */
export class ReviewDraftStore {
  private readonly key: string;
  private pending: { draft: ReviewDraft; timer: ReturnType<typeof setTimeout> } | undefined;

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

  /** Stores the draft after a pause in typing. */
  save(draft: ReviewDraft): void {
    this.takePending();
    this.pending = { draft, timer: setTimeout(() => this.flush(), WRITE_DELAY_MS) };
  }

  /** Stores a pending draft immediately. */
  flush(): void {
    const draft = this.takePending();
    if (!draft) return;
    const text = JSON.stringify({ ...draft, ownerId: this.ownerId });
    keyValueStore.setItem(this.key, text).catch(() => undefined);
  }

  /** Deletes the draft, and cancels a pending write that would restore it. */
  async remove(): Promise<void> {
    this.takePending();
    await keyValueStore.removeItem(this.key).catch(() => undefined);
  }

  private takePending(): ReviewDraft | undefined {
    const { pending } = this;
    clearTimeout(pending?.timer);
    this.pending = undefined;
    return pending?.draft;
  }
}
