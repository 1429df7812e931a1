import { isRecord } from '@/domain/fields';
import { StoredRecord } from '@/runtime/storage/StoredRecord';

import { EMPTY_REVIEW, formOfDraft, type ReviewDraft } from './reviewForm';

const WRITE_DELAY_MS = 500;

const recordOf = (orderId: string) =>
  new StoredRecord({
    name: 'review-draft:',
    id: orderId,
    read: (stored) => (isRecord(stored) ? formOfDraft(stored) : undefined),
  });

/** Stores the unfinished review of one order on the device. Storage errors are ignored. */
export class ReviewDraftStore {
  private readonly record;
  private pending: { draft: ReviewDraft; timer: ReturnType<typeof setTimeout> } | undefined;

  constructor(
    orderId: string,
    private readonly ownerId: string,
  ) {
    this.record = recordOf(orderId);
  }

  async read(): Promise<ReviewDraft> {
    return (await this.record.read()) ?? EMPTY_REVIEW;
  }

  /** Stores the draft after a pause in typing. */
  save(draft: ReviewDraft): void {
    this.takePending();
    this.pending = { draft, timer: setTimeout(() => this.flush(), WRITE_DELAY_MS) };
  }

  /** Stores a pending draft immediately. */
  flush(): void {
    const draft = this.takePending();
    if (draft) void this.record.write({ ...draft, ownerId: this.ownerId });
  }

  /** Deletes the draft, and cancels a pending write that would restore it. */
  async remove(): Promise<void> {
    this.takePending();
    await this.record.remove();
  }

  private takePending(): ReviewDraft | undefined {
    const { pending } = this;
    clearTimeout(pending?.timer);
    this.pending = undefined;
    return pending?.draft;
  }
}
