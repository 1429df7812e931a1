import { fieldsOf } from '@/domain/fields';
import { keyValueStore } from '@/platform/keyValueStore';

import { recordKey, type StoredThreadName, userScope } from './storeKeys';

/** Controls which screen may read and write a thread's records. */
interface ThreadCacheControl {
  generation: number;
  /** The server has refused access to the thread, and has not allowed it since. */
  revoked: boolean;
  /** The server has responded to the screen of the current scope. */
  authorized: boolean;
  pageToken: string | null;
}

/** A screen's access to a thread's records. It ends for good when another screen begins its own. */
export interface ThreadCacheScope extends StoredThreadName {
  generation: number;
  pageToken: string;
}

const UNUSED = { generation: 0, revoked: false, authorized: false, pageToken: null };

const tails = new Map<string, Promise<unknown>>();

/** Runs the operations on one thread one after another, each with the latest control record. */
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

/** Runs `work` only if the scope is current and authorized. Otherwise returns undefined. */
export function ifAuthorized<Result>(scope: ThreadCacheScope, work: () => Promise<Result>) {
  return withThreadLock(scope, async (control) =>
    control.authorized && !control.revoked && isCurrentScope(scope, control) ? work() : undefined,
  );
}
