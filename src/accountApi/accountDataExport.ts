import { files } from '@/platform/files/files';
import { isSharingAvailable, shareFile } from '@/platform/sharing/share';
import { currentSession, requireSession } from '@/runtime/backend/currentSession';
import type { OwnerSession } from '@/runtime/network/requestOwnership';

import { createAccountExportCleanupScheduler } from './export/AccountExportCleanupScheduler';
import { createAccountExportStorage } from './export/AccountExportStorage';
import { type AccountExportCleanupReport, combineReports } from './export/cleanupReport';
import { fetchExport, prepareExport } from './export/exportApi';
import {
  type AccountExportResult,
  type ExportSharing,
  presentRetainedAccountExport,
  runAccountExportFlow,
  withoutFile,
} from './export/exportFlow';
import { identityOfSession } from './export/exportIdentity';

export type { AccountExportResult };

const CLEANUP_RETRY_MS = 5_000;

const storedExports = createAccountExportStorage(files, files.cacheFolder);
/**
 * A folder of earlier versions. Nothing is written to it any more, so every clean-up empties it.
 */
const oldExports = createAccountExportStorage(files, files.documentFolder, 'account-exports');

const scheduler = createAccountExportCleanupScheduler();

const sharing: ExportSharing = {
  // Wrapped in a function, so that the sharing module is loaded only when it is needed.
  isSharingAvailable: () => isSharingAvailable(),
  shareFile: (uri) =>
    shareFile({
      uri,
      mimeType: 'application/json',
      title: 'Save or share Tarnova data export',
    }),
};

/** Fetches the user's data from the server, stores it for 30 minutes and opens the share sheet. */
export async function downloadAccountDataExport(): Promise<AccountExportResult> {
  const session = await readSession();
  if (session === 'unknown') return withoutFile('ACCOUNT_EXPORT_PREPARE_FAILED');
  const identity = identityOfSession(session);
  if (!identity) return withoutFile('missing_session');
  return runAccountExportFlow({
    ...sharing,
    // Sent with this session, because the file is stored for it.
    prepare: () => prepareExport(session),
    consume: (token) => fetchExport(token, session),
    async writePrivateFile(text) {
      const { fileUri, expiresAt } = await storedExports.write(identity, text);
      scheduleExpiry(expiresAt);
      return fileUri;
    },
  });
}

/** Opens the share sheet for the export that is still stored on the device. */
export async function shareRetainedAccountDataExport(): Promise<AccountExportResult> {
  const retained = await getRetainedAccountDataExport();
  if (retained) return presentRetainedAccountExport(retained.fileUri, sharing);
  // Exports are looked up by session. While it cannot be read, the file may still exist.
  const isUnknown = !(await currentSession()) && (await readSession()) === 'unknown';
  return withoutFile(isUnknown ? 'ACCOUNT_EXPORT_PREPARE_FAILED' : 'ACCOUNT_EXPORT_FILE_NOT_FOUND');
}

/** Returns the export of the current sign-in if it is still stored on the device. */
export async function getRetainedAccountDataExport(): Promise<{ fileUri: string } | null> {
  const identity = identityOfSession(await currentSession());
  const retained = identity && (await storedExports.getRetained(identity));
  if (!retained) return null;
  scheduleExpiry(retained.expiresAt);
  return { fileUri: retained.fileUri };
}

export function cleanupExpiredAccountDataExports(): Promise<AccountExportCleanupReport> {
  return cleanUp('expiry-cleanup', () => storedExports.cleanupExpired());
}

/**
 * Deletes all exports except that of the given session, or all when there is none. Never rejects.
 */
export function reconcileAccountDataExportsForSession(
  session: OwnerSession | null,
): Promise<AccountExportCleanupReport> {
  const identity = identityOfSession(session);
  return cleanUp('identity-reconcile', () => storedExports.reconcile(identity));
}

export async function reconcileCurrentAccountDataExports(): Promise<AccountExportCleanupReport> {
  const session = await readSession();
  // Offline, the session may be unreadable, which must not delete the export that the user just
  // made.
  return session === 'unknown'
    ? cleanupExpiredAccountDataExports()
    : reconcileAccountDataExportsForSession(session);
}

export function deleteAccountDataExportsForUser(
  userId: string,
): Promise<AccountExportCleanupReport> {
  return cleanUp(`delete-user:${userId.toLowerCase()}`, () => storedExports.deleteForUser(userId));
}

/** Returns null only when it is certain that nobody is signed in. */
async function readSession(): Promise<OwnerSession | null | 'unknown'> {
  const signedIn = await requireSession();
  if (signedIn.ok) return signedIn.session;
  return signedIn.error === 'missing_session' ? null : 'unknown';
}

/** Runs a clean-up and retries until everything has been deleted. */
async function cleanUp(
  reason: string,
  job: () => Promise<AccountExportCleanupReport>,
): Promise<AccountExportCleanupReport> {
  const report = combineReports(await Promise.all([job(), oldExports.reconcile(null)]));
  const retryKey = `retry:${reason}`;
  if (report.failed > 0) {
    scheduler.schedule(retryKey, Date.now() + CLEANUP_RETRY_MS, () => cleanUp(reason, job));
  } else {
    scheduler.cancel(retryKey);
    scheduler.cancel('expiry');
    if (report.nextExpiresAt !== null) scheduleExpiry(report.nextExpiresAt);
  }
  return report;
}

function scheduleExpiry(time: number): void {
  scheduler.schedule('expiry', time, cleanupExpiredAccountDataExports);
}
