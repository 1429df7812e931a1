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
  /** Everybody else's entries go; null keeps nobody's. */
  keepOnly?: AccountExportIdentity | null;
  /** All entries of this user go. */
  deleteUserId?: string;
}

const ACCOUNT_EXPORT_MANIFEST_NAME = 'manifest.json';
const ACCOUNT_EXPORT_DATA_NAME = 'tarnova-data.json';
const MANIFEST_MAX_BYTES = 2_048;
const DELETE_ATTEMPTS = 3;
const SAFE_NAME = /^(?!\.{1,2}$)[\w.-]{1,200}$/;

/**
 * Keeps exports as files below one folder, each in a folder named after whose it is. Its operations
 * run one after another. A device without such a place (no base folder) has nothing to clean up.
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
        // The next attempt follows at once.
      }
    }
    return false;
  }

  /** When the entry expires; null unless it holds a manifest of its own and data. */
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
    /** Deletes what has expired or is damaged. */
    cleanupExpired: (nowMs = Date.now()) => inTurn(() => cleanUp(nowMs, {})),

    /** Deletes everything but this identity's live export; with null, everything. */
    reconcile: (identity: AccountExportIdentity | null, nowMs = Date.now()) =>
      inTurn(() => cleanUp(nowMs, { keepOnly: identity })),

    deleteForUser: (userId: string, nowMs = Date.now()) =>
      inTurn(() => cleanUp(nowMs, { deleteUserId: userId.toLowerCase() })),

    /** The identity's live export; everything else is deleted on the way. */
    getRetained: (identity: AccountExportIdentity, nowMs = Date.now()) =>
      inTurn(async (): Promise<StoredAccountExport | null> => {
        const entryUri = entryOf(identity);
        if (!entryUri) return null;
        const { nextExpiresAt: expiresAt } = await cleanUp(nowMs, { keepOnly: identity });
        if (expiresAt === null) return null;
        return { fileUri: entryUri + ACCOUNT_EXPORT_DATA_NAME, expiresAt };
      }),

    /** Stores an export and deletes all others. Fails when it could not be stored whole. */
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
          // Comes last: an export whose writing broke off has none and counts as damaged.
          await files.writeText(entryUri + ACCOUNT_EXPORT_MANIFEST_NAME, JSON.stringify(manifest));
        } catch (error) {
          await deleteEntry(entryUri);
          throw error;
        }
        return { fileUri, expiresAt: manifest.expiresAt };
      }),
  };
}
