import { sessionIdOf } from '@/domain/sessionId';
import type { OwnerSession } from '@/runtime/network/requestOwnership';

/** The owner of an export: one user in one session. Both ids are UUIDs in lower case. */
export interface AccountExportIdentity {
  readonly userId: string;
  readonly sessionId: string;
}

const UUID = '[0-9a-f]{8}(?:-[0-9a-f]{4}){3}-[0-9a-f]{12}';
const STORAGE_KEY = new RegExp(`^(${UUID})-(${UUID})$`);

/** The name of the folder that contains the export; null when an id is not a UUID. */
export function accountExportStorageKey(userId: unknown, sessionId: unknown): string | null {
  const key = `${userId}-${sessionId}`.toLowerCase();
  return STORAGE_KEY.test(key) ? key : null;
}

export function identityOfStorageKey(key: string | null): AccountExportIdentity | null {
  const [, userId, sessionId] = STORAGE_KEY.exec(key ?? '') ?? [];
  return userId && sessionId ? { userId, sessionId } : null;
}

export function identityOfSession(session: OwnerSession | null): AccountExportIdentity | null {
  const sessionId = session && sessionIdOf(session.access_token);
  return identityOfStorageKey(accountExportStorageKey(session?.user?.id, sessionId));
}
