import type { MessageThreadPage, PendingMessage } from '../messageTypes';
import {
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

interface RestoredThread {
  draft: string;
  pending: PendingMessage[];
}

const ignore = () => undefined;

/** One screen's hand on what the device keeps of its thread. A store that fails keeps nothing. */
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
  async authorize(onRestored: (restored: RestoredThread) => void): Promise<void> {
    if (!this.isClaimDue) return;
    this.isClaimDue = false;
    this.scope = undefined;
    const claim = beginThreadCachePageScope(this.userId, this.threadId).catch(ignore);
    this.claim = claim;
    const scope = await claim;
    if (!scope || !(await authorizeThreadCache(scope).catch(ignore))) {
      if (claim === this.claim) this.isClaimDue = true;
      return;
    }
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

  /** The server has refused the thread: nothing of it stays on the device. */
  revoke(): void {
    this.close();
    clearThreadCache(this.userId, this.threadId).catch(ignore);
  }

  savePage = (page: MessageThreadPage) => this.write((scope) => writeThreadCache(scope, page));

  savePending = (pending: PendingMessage[]) => this.write((scope) => writePending(scope, pending));

  saveDraft = (text: string) =>
    this.write((scope) => (text ? writeDraft(scope, text) : removeDraft(scope)));

  private async write(work: (scope: ThreadCacheScope) => Promise<void>): Promise<void> {
    if (this.scope) await work(this.scope).catch(ignore);
  }
}
