import type { MessageThreadPage, PendingMessage } from '../messageTypes';
import {
  adoptUnsent,
  authorizeThreadCache,
  beginThreadCachePageScope,
  clearThreadCache,
  closeThreadCachePageScope,
  readDraft,
  readPending,
  removeDraft,
  writeDraft,
  writePending,
  writeThreadCache,
} from '../store/messageThreadCache';
import type { ThreadCacheScope } from '../store/threadControl';

type ThreadIds = Pick<MessageThreadPage, 'generalThreadId' | 'relatedThreadIds'>;

interface RestoredThread {
  draft: string;
  pending: PendingMessage[];
}

const ignore = () => undefined;

/** Returns the same thread id, whichever thread the conversation is opened by. */
const storedUnder = ({ generalThreadId, relatedThreadIds }: ThreadIds): string =>
  generalThreadId ?? [...relatedThreadIds].sort()[0] ?? '';

/** Stores the conversation of one screen on the device. Storage failures are ignored. */
export class StoredThread {
  /**
   * Only set after the stored records have been read, since an earlier write would replace them.
   */
  private scope: ThreadCacheScope | undefined;
  private claim: Promise<ThreadCacheScope | null | undefined> | undefined;
  private isClaimDue = true;

  constructor(
    private readonly userId: string,
    private readonly threadId: string,
  ) {}

  /**
   * Another screen may have begun a scope meanwhile. This screen's scope is replaced only after the
   * server has responded, so that texts written offline are still stored.
   */
  renew(): void {
    this.isClaimDue = true;
  }

  /**
   * Must be called after each response. Passes the stored records to `onRestored` once per scope.
   */
  async authorize(
    threads: ThreadIds,
    onRestored: (restored: RestoredThread) => void,
  ): Promise<void> {
    if (!this.isClaimDue) return;
    this.isClaimDue = false;
    this.scope = undefined;
    const claim = beginThreadCachePageScope(this.userId, storedUnder(threads)).catch(ignore);
    this.claim = claim;
    const scope = await claim;
    if (!scope || !(await authorizeThreadCache(scope).catch(ignore))) {
      if (claim === this.claim) this.isClaimDue = true;
      return;
    }
    await adoptUnsent(scope, threads.relatedThreadIds).catch(ignore);
    const [draft, pending] = await Promise.all([
      readDraft(scope).catch(ignore),
      readPending(scope),
    ]);
    if (claim !== this.claim) return;
    this.scope = scope;
    onRestored({ draft: draft ?? '', pending });
  }

  close(): void {
    const { claim } = this;
    this.scope = undefined;
    this.claim = undefined;
    claim?.then((scope) => scope && closeThreadCachePageScope(scope)).catch(ignore);
  }

  /** Removes the conversation from the device after the server has refused access to it. */
  revoke(): void {
    const threadIds = new Set([this.threadId, this.scope?.threadId ?? this.threadId]);
    this.close();
    for (const id of threadIds) clearThreadCache(this.userId, id).catch(ignore);
  }

  savePage = (page: MessageThreadPage) => this.write((scope) => writeThreadCache(scope, page));

  savePending = (pending: PendingMessage[]) => this.write((scope) => writePending(scope, pending));

  saveDraft = (text: string) =>
    this.write((scope) => (text ? writeDraft(scope, text) : removeDraft(scope)));

  private async write(work: (scope: ThreadCacheScope) => Promise<void>): Promise<void> {
    if (this.scope) await work(this.scope).catch(ignore);
  }
}
