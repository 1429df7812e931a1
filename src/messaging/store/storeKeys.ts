import { normalizeMessageThreadResourceId } from '@/navigation/threadId';
import { keyValueStore } from '@/platform/keyValueStore';

export const NAMESPACE = '@tarnova/messages/v2/';
export const RECORD_KINDS = ['pending', 'draft'] as const;
export type RecordKind = (typeof RECORD_KINDS)[number];

/** A thread of one user. The id is in its canonical form. */
export interface StoredThreadName {
  userId: string;
  threadId: string;
}

export const recordId = ({ userId, threadId }: StoredThreadName, kind: RecordKind | 'control') =>
  `${encodeURIComponent(userId)}/${kind}/${threadId}`;

export const recordKey = (thread: StoredThreadName, kind: RecordKind) =>
  NAMESPACE + recordId(thread, kind);

/**
 * Returns the stored keys of the given threads' records. Older versions wrote the ids in any letter
 * case.
 */
export async function keysOfThreads(
  userId: string,
  threadIds: readonly string[],
  kinds: readonly RecordKind[],
): Promise<string[]> {
  const prefixes = kinds.map((kind) => recordKey({ userId, threadId: '' }, kind));
  const matches = (key: string, prefix: string) =>
    key.startsWith(prefix) &&
    threadIds.includes(normalizeMessageThreadResourceId(key.slice(prefix.length)) ?? '');
  const keys = await keyValueStore.getAllKeys();
  return keys.filter((key) => prefixes.some((prefix) => matches(key, prefix)));
}

export function equivalentArtifactKeys(
  { userId, threadId }: StoredThreadName,
  kinds: readonly RecordKind[],
): Promise<string[]> {
  return keysOfThreads(userId, [threadId], kinds);
}
