import { fieldsOf, parseJson } from '@/domain/fields';

import { accountExportStorageKey, type AccountExportIdentity } from './exportIdentity';

const ACCOUNT_EXPORT_FILE_RETENTION_MS = 1_800_000;
const ACCOUNT_EXPORT_STORAGE_VERSION = 1;

/** A file beside the exported data that stores its owner and its expiry. */
interface AccountExportManifest extends AccountExportIdentity {
  readonly version: number;
  readonly createdAt: number;
  readonly expiresAt: number;
}

/** Throws when the device's clock returns no usable time. */
export function createManifest(
  { userId, sessionId }: AccountExportIdentity,
  nowMs: number,
): AccountExportManifest {
  const expiresAt = nowMs + ACCOUNT_EXPORT_FILE_RETENTION_MS;
  if (!isTime(nowMs) || !isTime(expiresAt)) throw new Error('ACCOUNT_EXPORT_STORAGE_UNAVAILABLE');
  const version = ACCOUNT_EXPORT_STORAGE_VERSION;
  return { version, userId, sessionId, createdAt: nowMs, expiresAt };
}

/**
 * Returns the manifest, or null unless it belongs to this identity and is valid at the given time.
 */
export function parseManifest(
  text: string,
  identity: AccountExportIdentity,
  nowMs: number,
): AccountExportManifest | null {
  const { version, userId, sessionId, createdAt, expiresAt, ...others } = fieldsOf(parseJson(text));
  const isOwn =
    accountExportStorageKey(userId, sessionId) ===
    accountExportStorageKey(identity.userId, identity.sessionId);
  const isValid =
    isOwn &&
    version === ACCOUNT_EXPORT_STORAGE_VERSION &&
    isTime(createdAt) &&
    createdAt <= nowMs &&
    expiresAt === createdAt + ACCOUNT_EXPORT_FILE_RETENTION_MS &&
    Object.keys(others).length === 0;
  return isValid ? { ...identity, version, createdAt, expiresAt } : null;
}

function isTime(value: unknown): value is number {
  return Number.isSafeInteger(value) && Number(value) >= 0;
}
