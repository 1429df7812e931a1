import type { DeviceFiles } from '@/platform/files/filesContract';
import { oneByOne } from '@/platform/oneByOne';

import { type AccountExportCleanupReport, combineReports, EMPTY_REPORT } from './cleanupReport';
import {
  accountExportStorageKey,
  type AccountExportIdentity,
  identityOfStorageKey,
} from './exportIdentity';
import { createManifest, parseManifest } from './exportManifest';

interface StoredAccountExport {
  readonly fileUri: string;
  readonly expiresAt: number;
}

interface CleanupScope {
  /** Deletes the entries of all other identities; null deletes all entries. */
  keepOnly?: AccountExportIdentity | null;
  /** Deletes all entries of this user. */
  deleteUserId?: string;
}

const ACCOUNT_EXPORT_MANIFEST_NAME = 'manifest.json';
const ACCOUNT_EXPORT_DATA_NAME = 'tarnova-data.json';
const MANIFEST_MAX_BYTES = 2_048;
const DELETE_ATTEMPTS = 3;
const SAFE_NAME = /^(?!\.{1,2}$)[\w.-]{1,200}$/;

/**
 * Stores each export in a folder of its own, named after its owner. The operations run one after
 * another. Without a base folder there is nothing to clean up, and nothing can be stored.
 */
export function createAccountExportStorage(
  files: DeviceFiles,
  baseFolder: string | null,
  rootName = 'account-exports-v1',
) {
  const rootUri = baseFolder && `${baseFolder.replace(/\/?$/, '/')}${rootName}/`;
  const inTurn = oneByOne();

  async function deleteEntry(uri: string): Promise<boolean> {
    for (let attempt = 0; attempt < DELETE_ATTEMPTS; attempt += 1) {
      try {
        await files.remove(uri);
        return true;
      } catch {
        // Retry immediately.
      }
    }
    return false;
  }

  /** Returns the expiry time, or null unless the entry has data and a valid manifest. */
  async function readExpiry(entryUri: string, identity: AccountExportIdentity, nowMs: number) {
    const manifestUri = entryUri + ACCOUNT_EXPORT_MANIFEST_NAME;
    const manifest = await files.info(manifestUri);
    if (!manifest || manifest.isFolder || manifest.size > MANIFEST_MAX_BYTES) return null;
    const data = await files.info(entryUri + ACCOUNT_EXPORT_DATA_NAME);
    if (!data || data.isFolder) return null;
    return parseManifest(await files.readText(manifestUri), identity, nowMs)?.expiresAt ?? null;
  }

  async function cleanUpEntry(
    name: string,
    nowMs: number,
    { keepOnly, deleteUserId }: CleanupScope,
  ): Promise<Partial<AccountExportCleanupReport>> {
    if (!SAFE_NAME.test(name)) return { failed: 1, malformed: 1 };
    const entryUri = `${rootUri}${name}`;
    const remove = async (malformed: 0 | 1) =>
      (await deleteEntry(entryUri)) ? { deleted: 1, malformed } : { failed: 1, malformed };

    const identity = identityOfStorageKey(name);
    if (!identity) return remove(1);
    const isForeign =
      keepOnly !== undefined &&
      (keepOnly?.userId !== identity.userId || keepOnly.sessionId !== identity.sessionId);
    if (isForeign || deleteUserId === identity.userId) return remove(0);
    const expiresAt = await readExpiry(`${entryUri}/`, identity, nowMs).catch(() => null);
    if (expiresAt === null) return remove(1);
    return expiresAt > nowMs ? { kept: 1, nextExpiresAt: expiresAt } : remove(0);
  }

  async function cleanUp(nowMs: number, scope: CleanupScope): Promise<AccountExportCleanupReport> {
    if (!rootUri) return EMPTY_REPORT;
    try {
      const root = await files.info(rootUri);
      if (!root) return EMPTY_REPORT;
      if (!root.isFolder) return { ...EMPTY_REPORT, failed: 1, malformed: 1 };
      const reports = [];
      for (const { name } of await files.list(rootUri)) {
        reports.push(await cleanUpEntry(name, nowMs, scope));
      }
      return combineReports(reports);
    } catch {
      return { ...EMPTY_REPORT, failed: 1 };
    }
  }

  function entryOf({ userId, sessionId }: AccountExportIdentity): string | null {
    const key = accountExportStorageKey(userId, sessionId);
    return rootUri && key && `${rootUri}${key}/`;
  }

  return {
    /** Deletes expired and damaged exports. */
    cleanupExpired: (nowMs = Date.now()) => inTurn(() => cleanUp(nowMs, {})),

    /** Deletes everything except this identity's unexpired export; null deletes everything. */
    reconcile: (identity: AccountExportIdentity | null, nowMs = Date.now()) =>
      inTurn(() => cleanUp(nowMs, { keepOnly: identity })),

    deleteForUser: (userId: string, nowMs = Date.now()) =>
      inTurn(() => cleanUp(nowMs, { deleteUserId: userId.toLowerCase() })),

    /** Returns this identity's unexpired export and deletes everything else. */
    getRetained: (identity: AccountExportIdentity, nowMs = Date.now()) =>
      inTurn(async (): Promise<StoredAccountExport | null> => {
        const entryUri = entryOf(identity);
        if (!entryUri) return null;
        const { nextExpiresAt: expiresAt } = await cleanUp(nowMs, { keepOnly: identity });
        if (expiresAt === null) return null;
        return { fileUri: entryUri + ACCOUNT_EXPORT_DATA_NAME, expiresAt };
      }),

    /** Stores an export and deletes all others. Rejects when it could not be stored completely. */
    write: (identity: AccountExportIdentity, text: string, nowMs = Date.now()) =>
      inTurn(async (): Promise<StoredAccountExport> => {
        const entryUri = entryOf(identity);
        if (!entryUri) throw new Error('ACCOUNT_EXPORT_STORAGE_UNAVAILABLE');
        const manifest = createManifest(identity, nowMs);
        await cleanUp(nowMs, { keepOnly: null });
        const fileUri = entryUri + ACCOUNT_EXPORT_DATA_NAME;
        try {
          await files.createFolder(entryUri);
          await files.writeText(fileUri, text);
          // The manifest is written last, so that an interrupted write leaves none and counts as
          // damaged.
          await files.writeText(entryUri + ACCOUNT_EXPORT_MANIFEST_NAME, JSON.stringify(manifest));
        } catch (error) {
          await deleteEntry(entryUri);
          throw error;
        }
        return { fileUri, expiresAt: manifest.expiresAt };
      }),
  };
}
