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

/** The same whichever thread the conversation is opened by. */
const storedUnder = ({ generalThreadId, relatedThreadIds }: ThreadIds): string =>
  generalThreadId ?? [...relatedThreadIds].sort()[0] ?? '';

/** One screen's hand on what the device keeps of its conversation. A store that fails keeps nothing. */
export class StoredThread {
  /** Set once its records have been read: a write before that would replace them. */
  private scope: ThreadCacheScope | undefined;
  private claim: Promise<ThreadCacheScope | null | undefined> | undefined;
  private isClaimDue = true;

  constructor(
    private readonly userId: string,
    private readonly threadId: string,
  ) {}

  /**
   * Another screen may have taken the thread meanwhile. The scope is replaced only when the server
   * has answered, so that what is written without a connection is still kept.
   */
  renew(): void {
    this.isClaimDue = true;
  }

  /** To be called with each answer of the server; hands over the records once for each scope. */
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

  /** The server has refused the thread: nothing of its conversation stays on the device. */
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
