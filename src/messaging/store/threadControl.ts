import { fieldsOf } from '@/domain/fields';
import { keyValueStore } from '@/platform/keyValueStore';

import { recordKey, type StoredThreadName, userScope } from './storeKeys';

/** Says who may read and write a thread's records. */
interface ThreadCacheControl {
  generation: number;
  /** The server refused the thread, and has not answered for it since. */
  revoked: boolean;
  /** The server has answered for the current scope. */
  authorized: boolean;
  pageToken: string | null;
}

/** A screen's claim on a thread's records. A later one ends it for good. */
export interface ThreadCacheScope extends StoredThreadName {
  generation: number;
  pageToken: string;
}

const UNUSED = { generation: 0, revoked: false, authorized: false, pageToken: null };

const tails = new Map<string, Promise<unknown>>();

/** Works on one thread run in the order of their calls, each with the control record as it is then. */
export async function withThreadLock<Result>(
  thread: StoredThreadName,
  work: (control: ThreadCacheControl) => Promise<Result>,
): Promise<Result> {
  const key = `${userScope(thread.userId)}/${thread.threadId}`;
  const run = async () => work(await readControl(thread));
  const tail = (tails.get(key) ?? Promise.resolve()).then(run, run);
  tails.set(key, tail);
  try {
    return await tail;
  } finally {
    if (tails.get(key) === tail) tails.delete(key);
  }
}

/** A record that cannot be read counts as revoked. */
async function readControl(thread: StoredThreadName): Promise<ThreadCacheControl> {
  try {
    const text = await keyValueStore.getItem(recordKey(thread, 'control'));
    const { generation, revoked, authorized, pageToken } = fieldsOf(JSON.parse(text ?? 'null'));
    const isSound =
      typeof generation === 'number' &&
      Number.isSafeInteger(generation) &&
      typeof revoked === 'boolean' &&
      typeof authorized === 'boolean' &&
      (typeof pageToken === 'string' || pageToken === null);
    return isSound ? { generation, revoked, authorized, pageToken } : UNUSED;
  } catch {
    return { ...UNUSED, revoked: true };
  }
}

export function writeControl(thread: StoredThreadName, control: ThreadCacheControl) {
  return keyValueStore.setItem(recordKey(thread, 'control'), JSON.stringify(control));
}

export function isCurrentScope(scope: ThreadCacheScope, control: ThreadCacheControl): boolean {
  return scope.generation === control.generation && scope.pageToken === control.pageToken;
}

/** Gives nothing, and does nothing, unless the scope is the current one and is authorized. */
export function whileOwning<Result>(scope: ThreadCacheScope, work: () => Promise<Result>) {
  return withThreadLock(scope, async (control) =>
    control.authorized && !control.revoked && isCurrentScope(scope, control) ? work() : undefined,
  );
}
