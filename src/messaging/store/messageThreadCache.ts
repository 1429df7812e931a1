// Stores a user's messages on the device. The records of a conversation are stored under one of its
// threads. Only the screen that began the newest scope on that thread can access them, and only
// after the server has responded to that screen.
import { normalizeMessageThreadResourceId } from '@/navigation/threadId';
import { keyValueStore } from '@/platform/keyValueStore';
import { StoredRecord } from '@/runtime/storage/StoredRecord';

import { readPendingMessages, readThreadSummaries } from '../messageRecords';
import type { MessageThreadSummary, PendingMessage } from '../messageTypes';
import {
  equivalentArtifactKeys,
  keysOfThreads,
  NAMESPACE,
  RECORD_KINDS,
  recordKey,
  type RecordKind,
} from './storeKeys';
import {
  isCurrentScope,
  type ThreadCacheScope,
  ifAuthorized,
  withThreadLock,
  writeControl,
} from './threadControl';

const MOST_INBOX_ROWS = 50;

let pageCounter = 0;

/** The phone's key-value store does not accept an empty list. */
async function removeKeys(keys: readonly string[]): Promise<void> {
  if (keys.length > 0) await keyValueStore.multiRemove(keys);
}

export async function beginThreadCachePageScope(
  userId: string,
  givenId: string,
): Promise<ThreadCacheScope | null> {
  const threadId = normalizeMessageThreadResourceId(givenId);
  if (!threadId) return null;
  const thread = { userId, threadId };
  return withThreadLock(thread, async (control) => {
    pageCounter += 1;
    const generation = control.generation + 1;
    const pageToken = `${Date.now().toString(36)}-${pageCounter.toString(36)}`;
    await writeControl(thread, { ...control, generation, authorized: false, pageToken });
    return { ...thread, generation, pageToken };
  });
}

/** Returns whether the scope was still the current one. */
export function authorizeThreadCache(scope: ThreadCacheScope): Promise<boolean> {
  return withThreadLock(scope, async (control) => {
    if (!isCurrentScope(scope, control)) return false;
    await writeControl(scope, { ...control, revoked: false, authorized: true });
    return true;
  });
}

export function closeThreadCachePageScope(scope: ThreadCacheScope): Promise<void> {
  return withThreadLock(scope, async (control) => {
    if (!isCurrentScope(scope, control)) return;
    const generation = control.generation + 1;
    await writeControl(scope, { ...control, generation, authorized: false, pageToken: null });
  });
}

/**
 * Revokes the thread and removes its records. With a scope, does so only if that is the current
 * one.
 */
export async function clearThreadCache(
  userId: string,
  givenId: string,
  scope?: ThreadCacheScope,
): Promise<boolean> {
  const threadId = normalizeMessageThreadResourceId(givenId);
  if (scope && (scope.userId !== userId || scope.threadId !== threadId)) return false;
  const thread = { userId, threadId: threadId ?? givenId };
  if (!threadId) {
    await removeKeys(RECORD_KINDS.map((kind) => recordKey(thread, kind)));
    return true;
  }
  return withThreadLock(thread, async (control) => {
    if (scope && !isCurrentScope(scope, control)) return false;
    const generation = control.generation + 1;
    await writeControl(thread, { generation, revoked: true, authorized: false, pageToken: null });
    await removeKeys(await equivalentArtifactKeys(thread, RECORD_KINDS));
    return true;
  });
}

/** Returns whether the scope could still access the records. */
async function change(scope: ThreadCacheScope, work: () => Promise<void>): Promise<boolean> {
  return (await ifAuthorized(scope, () => work().then(() => true))) ?? false;
}

function write(scope: ThreadCacheScope, kind: RecordKind, text: string): Promise<boolean> {
  return change(scope, () => keyValueStore.setItem(recordKey(scope, kind), text));
}

/**
 * Merges the copies of a record under its canonical key. If the copies differ, all are removed.
 * Returns null if there is none, and undefined if the scope can no longer access the records.
 */
function readCanonicalOrLegacy(scope: ThreadCacheScope, kind: RecordKind) {
  return ifAuthorized(scope, async () => {
    const keys = await equivalentArtifactKeys(scope, [kind]);
    const texts = await Promise.all(keys.map((key) => keyValueStore.getItem(key)));
    const [text, otherText] = new Set(texts.filter((one) => one !== null));
    if (text === undefined) return null;
    if (otherText !== undefined) {
      await removeKeys(keys);
      return null;
    }
    const canonical = recordKey(scope, kind);
    if (!keys.includes(canonical)) await keyValueStore.setItem(canonical, text);
    await removeKeys(keys.filter((key) => key !== canonical));
    return text;
  });
}

function parsePending(text: string | null | undefined): PendingMessage[] {
  try {
    return readPendingMessages(JSON.parse(text ?? '[]'));
  } catch {
    return [];
  }
}

export async function readPending(scope: ThreadCacheScope): Promise<PendingMessage[]> {
  return parsePending(await readCanonicalOrLegacy(scope, 'pending').catch(() => null));
}

export async function writePending(scope: ThreadCacheScope, pending: readonly PendingMessage[]) {
  await write(scope, 'pending', JSON.stringify(pending));
}

export const readDraft = (scope: ThreadCacheScope) => readCanonicalOrLegacy(scope, 'draft');

export const writeDraft = (scope: ThreadCacheScope, text: string) => write(scope, 'draft', text);

export function removeDraft(scope: ThreadCacheScope): Promise<boolean> {
  return change(scope, async () => removeKeys(await equivalentArtifactKeys(scope, ['draft'])));
}

/**
 * Moves the unsent texts and drafts of a conversation's other threads to the scope's thread.
 * Earlier versions stored them under the thread that the conversation was opened by, and the
 * scope's thread may have been created later.
 */
export async function adoptUnsent(
  scope: ThreadCacheScope,
  threadIds: readonly string[],
): Promise<void> {
  const others = threadIds.filter((id) => id !== scope.threadId);
  await ifAuthorized(scope, async () => {
    const keys = await keysOfThreads(scope.userId, others, RECORD_KINDS);
    if (keys.length === 0) return;
    const read = (kind: RecordKind) => {
      const prefix = recordKey({ ...scope, threadId: '' }, kind);
      const sources = [recordKey(scope, kind), ...keys.filter((key) => key.startsWith(prefix))];
      return Promise.all(sources.map((key) => keyValueStore.getItem(key)));
    };
    const pending = new Map<string, PendingMessage>();
    for (const one of (await read('pending')).flatMap(parsePending)) {
      pending.set(one.clientMessageId, one);
    }
    // A text that failed to send was also left in the composer.
    const isUnsentText = (draft: string) =>
      [...pending.values()].some(({ content }) => content === draft.trim());
    const drafts = [...new Set((await read('draft')).filter((draft) => draft !== null))];
    const written = drafts.filter((draft) => draft.trim() && !isUnsentText(draft));
    await keyValueStore.setItem(recordKey(scope, 'pending'), JSON.stringify([...pending.values()]));
    await keyValueStore.setItem(recordKey(scope, 'draft'), written.join('\n'));
    await removeKeys(keys);
  });
}

const inboxOf = (userId: string) =>
  new StoredRecord({
    name: NAMESPACE,
    id: `${encodeURIComponent(userId)}/inbox`,
    read: (rows) => (Array.isArray(rows) ? readThreadSummaries(rows) : undefined),
  });

export const readInboxCache = (userId: string) => inboxOf(userId).read();

export async function writeInboxCache(userId: string, rows: readonly MessageThreadSummary[]) {
  await inboxOf(userId).write(rows.slice(0, MOST_INBOX_ROWS));
}
