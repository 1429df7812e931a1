import { normalizeMessageThreadResourceId } from '@/navigation/threadId';
import { keyValueStore } from '@/platform/keyValueStore';

export const RECORD_KINDS = ['thread', 'pending', 'draft'] as const;
export type RecordKind = (typeof RECORD_KINDS)[number];

/** One user's thread; the id is in its canonical form. */
export interface StoredThreadName {
  userId: string;
  threadId: string;
}

export const userScope = (userId: string) => `@tarnova/messages/v2/${encodeURIComponent(userId)}`;

export function recordKey({ userId, threadId }: StoredThreadName, kind: RecordKind | 'control') {
  return `${userScope(userId)}/${kind}/${threadId}`;
}

/** The stored keys of a thread's records. Older versions wrote the id in any letter case. */
export async function equivalentArtifactKeys(
  { userId, threadId }: StoredThreadName,
  kinds: readonly RecordKind[],
): Promise<string[]> {
  const prefixes = kinds.map((kind) => recordKey({ userId, threadId: '' }, kind));
  const isOwn = (key: string, prefix: string) =>
    key.startsWith(prefix) &&
    normalizeMessageThreadResourceId(key.slice(prefix.length)) === threadId;
  const keys = await keyValueStore.getAllKeys();
  return keys.filter((key) => prefixes.some((prefix) => isOwn(key, prefix)));
}
