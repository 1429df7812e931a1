import { fieldsOf } from '@/domain/fields';
import { oneByOneFor } from '@/platform/oneByOne';
import { StoredRecord } from '@/runtime/storage/StoredRecord';

import { NAMESPACE, recordId, type StoredThreadName } from './storeKeys';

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

/** A record that cannot be read counts as revoked. */
function controlIn(record: unknown): ThreadCacheControl {
  if (record === undefined) return { ...UNUSED, revoked: true };
  const { generation, revoked, authorized, pageToken } = fieldsOf(record);
  const isSound =
    typeof generation === 'number' &&
    Number.isSafeInteger(generation) &&
    typeof revoked === 'boolean' &&
    typeof authorized === 'boolean' &&
    (typeof pageToken === 'string' || pageToken === null);
  return isSound ? { generation, revoked, authorized, pageToken } : UNUSED;
}

const controlOf = (thread: StoredThreadName) =>
  new StoredRecord({ name: NAMESPACE, id: recordId(thread, 'control'), read: controlIn });

/** Runs the operations on one thread one after another, each with the latest control record. */
export function withThreadLock<Result>(
  thread: StoredThreadName,
  work: (control: ThreadCacheControl) => Promise<Result>,
): Promise<Result> {
  const inTurn = oneByOneFor(`thread ${recordId(thread, 'control')}`);
  return inTurn(async () => work((await controlOf(thread).read()) ?? UNUSED));
}

export async function writeControl(thread: StoredThreadName, control: ThreadCacheControl) {
  await controlOf(thread).write(control);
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
