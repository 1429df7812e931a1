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
} from '../store/messageThreadCache';
import type { ThreadCacheScope } from '../store/threadControl';

type ThreadIds = Pick<MessageThreadPage, 'generalThreadId' | 'relatedThreadIds'>;

interface RestoredThread {
  /** Null if there is none, and undefined if it could not be read. */
  draft: string | null | undefined;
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
  private scopeRequest: Promise<ThreadCacheScope | null | undefined> | undefined;
  private needsNewScope = true;

  constructor(
    private readonly userId: string,
    private readonly threadId: string,
  ) {}

  /**
   * Another screen may have begun a scope meanwhile. This screen's scope is replaced only after the
   * server has responded, so that texts written offline are still stored.
   */
  renew(): void {
    this.needsNewScope = true;
  }

  /**
   * Must be called after each response. Passes the stored records to `onRestored` once per scope.
   */
  async authorize(
    threads: ThreadIds,
    onRestored: (restored: RestoredThread) => void,
  ): Promise<void> {
    if (!this.needsNewScope) return;
    this.needsNewScope = false;
    this.scope = undefined;
    const scopeRequest = beginThreadCachePageScope(this.userId, storedUnder(threads)).catch(ignore);
    this.scopeRequest = scopeRequest;
    const scope = await scopeRequest;
    if (!scope || !(await authorizeThreadCache(scope).catch(ignore))) {
      if (scopeRequest === this.scopeRequest) this.needsNewScope = true;
      return;
    }
    await adoptUnsent(scope, threads.relatedThreadIds).catch(ignore);
    const [draft, pending] = await Promise.all([
      readDraft(scope).catch(ignore),
      readPending(scope),
    ]);
    if (scopeRequest !== this.scopeRequest) return;
    this.scope = scope;
    onRestored({ draft, pending });
  }

  close(): void {
    const { scopeRequest } = this;
    this.scope = undefined;
    this.scopeRequest = undefined;
    scopeRequest?.then((scope) => scope && closeThreadCachePageScope(scope)).catch(ignore);
  }

  /** Removes the conversation from the device after the server has refused access to it. */
  revoke(): void {
    const threadIds = new Set([this.threadId, this.scope?.threadId ?? this.threadId]);
    this.close();
    for (const id of threadIds) clearThreadCache(this.userId, id).catch(ignore);
  }

  readonly savePending = (pending: PendingMessage[]) =>
    this.write((scope) => writePending(scope, pending));

  /** Returns whether the text was stored. */
  readonly saveDraft = (text: string) =>
    this.write((scope) => (text ? writeDraft(scope, text) : removeDraft(scope)));

  private async write<Result>(work: (scope: ThreadCacheScope) => Promise<Result>) {
    return this.scope && work(this.scope).catch(ignore);
  }
}
