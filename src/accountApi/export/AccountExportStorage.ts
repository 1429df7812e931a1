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
class AccountExportStorage {
  private readonly rootUri: string | null;
  private readonly inTurn = oneByOne();

  constructor(
    private readonly files: DeviceFiles,
    baseFolder: string | null,
    rootName: string,
  ) {
    this.rootUri = baseFolder && `${baseFolder.replace(/\/?$/, '/')}${rootName}/`;
  }

  /** Deletes expired and damaged exports. */
  cleanupExpired(nowMs = Date.now()): Promise<AccountExportCleanupReport> {
    return this.inTurn(() => this.cleanUp(nowMs, {}));
  }

  /** Deletes everything except this identity's unexpired export; null deletes everything. */
  reconcile(
    identity: AccountExportIdentity | null,
    nowMs = Date.now(),
  ): Promise<AccountExportCleanupReport> {
    return this.inTurn(() => this.cleanUp(nowMs, { keepOnly: identity }));
  }

  deleteForUser(userId: string, nowMs = Date.now()): Promise<AccountExportCleanupReport> {
    return this.inTurn(() => this.cleanUp(nowMs, { deleteUserId: userId.toLowerCase() }));
  }

  /** Returns this identity's unexpired export and deletes everything else. */
  getRetained(
    identity: AccountExportIdentity,
    nowMs = Date.now(),
  ): Promise<StoredAccountExport | null> {
    return this.inTurn(async () => {
      const entryUri = this.entryOf(identity);
      if (!entryUri) return null;
      const { nextExpiresAt: expiresAt } = await this.cleanUp(nowMs, { keepOnly: identity });
      if (expiresAt === null) return null;
      return { fileUri: entryUri + ACCOUNT_EXPORT_DATA_NAME, expiresAt };
    });
  }

  /** Stores an export and deletes all others. Rejects when it could not be stored completely. */
  write(
    identity: AccountExportIdentity,
    text: string,
    nowMs = Date.now(),
  ): Promise<StoredAccountExport> {
    return this.inTurn(async () => {
      const entryUri = this.entryOf(identity);
      if (!entryUri) throw new Error('ACCOUNT_EXPORT_STORAGE_UNAVAILABLE');
      const manifest = createManifest(identity, nowMs);
      await this.cleanUp(nowMs, { keepOnly: null });
      const fileUri = entryUri + ACCOUNT_EXPORT_DATA_NAME;
      try {
        await this.files.createFolder(entryUri);
        await this.files.writeText(fileUri, text);
        // The manifest is written last, so that an interrupted write leaves none and counts as
        // damaged.
        const manifestUri = entryUri + ACCOUNT_EXPORT_MANIFEST_NAME;
        await this.files.writeText(manifestUri, JSON.stringify(manifest));
      } catch (error) {
        await this.deleteEntry(entryUri);
        throw error;
      }
      return { fileUri, expiresAt: manifest.expiresAt };
    });
  }

  private async cleanUp(nowMs: number, scope: CleanupScope): Promise<AccountExportCleanupReport> {
    if (!this.rootUri) return EMPTY_REPORT;
    try {
      const root = await this.files.info(this.rootUri);
      if (!root) return EMPTY_REPORT;
      if (!root.isFolder) return { ...EMPTY_REPORT, failed: 1, malformed: 1 };
      const reports = [];
      for (const { name } of await this.files.list(this.rootUri)) {
        reports.push(await this.cleanUpEntry(name, nowMs, scope));
      }
      return combineReports(reports);
    } catch {
      return { ...EMPTY_REPORT, failed: 1 };
    }
  }

  private async cleanUpEntry(
    name: string,
    nowMs: number,
    { keepOnly, deleteUserId }: CleanupScope,
  ): Promise<Partial<AccountExportCleanupReport>> {
    if (!SAFE_NAME.test(name)) return { failed: 1, malformed: 1 };
    const entryUri = `${this.rootUri}${name}`;
    const remove = async (malformed: 0 | 1) =>
      (await this.deleteEntry(entryUri)) ? { deleted: 1, malformed } : { failed: 1, malformed };

    const identity = identityOfStorageKey(name);
    if (!identity) return remove(1);
    const isForeign =
      keepOnly !== undefined &&
      (keepOnly?.userId !== identity.userId || keepOnly.sessionId !== identity.sessionId);
    if (isForeign || deleteUserId === identity.userId) return remove(0);
    const expiresAt = await this.readExpiry(`${entryUri}/`, identity, nowMs).catch(() => null);
    if (expiresAt === null) return remove(1);
    return expiresAt > nowMs ? { kept: 1, nextExpiresAt: expiresAt } : remove(0);
  }

  /** Returns the expiry time, or null unless the entry has data and a valid manifest. */
  private async readExpiry(entryUri: string, identity: AccountExportIdentity, nowMs: number) {
    const manifestUri = entryUri + ACCOUNT_EXPORT_MANIFEST_NAME;
    const manifest = await this.files.info(manifestUri);
    if (!manifest || manifest.isFolder || manifest.size > MANIFEST_MAX_BYTES) return null;
    const data = await this.files.info(entryUri + ACCOUNT_EXPORT_DATA_NAME);
    if (!data || data.isFolder) return null;
    const text = await this.files.readText(manifestUri);
    return parseManifest(text, identity, nowMs)?.expiresAt ?? null;
  }

  private async deleteEntry(uri: string): Promise<boolean> {
    for (let attempt = 0; attempt < DELETE_ATTEMPTS; attempt += 1) {
      try {
        await this.files.remove(uri);
        return true;
      } catch {
        // Retry immediately.
      }
    }
    return false;
  }

  private entryOf({ userId, sessionId }: AccountExportIdentity): string | null {
    const key = accountExportStorageKey(userId, sessionId);
    return this.rootUri && key && `${this.rootUri}${key}/`;
  }
}

export function createAccountExportStorage(
  files: DeviceFiles,
  baseFolder: string | null,
  rootName = 'account-exports-v1',
): AccountExportStorage {
  return new AccountExportStorage(files, baseFolder, rootName);
}
