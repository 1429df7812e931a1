/*
 * Tests the life of an exported data file: download, repeated sharing, expiry, and deletion when
 * the session changes. The web API, the session and the share dialog are mocked, while `files` is
 * used as imported, so the tests can look for the file itself. Time is faked to reach the expiry
 * and the retries without waiting. The module keeps the export between calls, which is why each
 * test ends by removing it.
 */
import { shareAsync } from 'expo-sharing';

import { files } from '@/platform/files/files';
import { currentSession, requireSession } from '@/runtime/backend/currentSession';
import { MISSING_SESSION, networkFailure } from '@/runtime/network/networkFailure';
import { fetchWebApi } from '@/runtime/network/webApiClient';

import {
  cleanupExpiredAccountDataExports,
  downloadAccountDataExport,
  getRetainedAccountDataExport,
  reconcileAccountDataExportsForSession,
  reconcileCurrentAccountDataExports,
  shareRetainedAccountDataExport,
} from './accountDataExport';

jest.mock('expo-sharing', () => ({ isAvailableAsync: async () => true, shareAsync: jest.fn() }));
// Jest hoists these calls above the imports, so the tested module already receives the mocks when
// it loads.
jest.mock('@/runtime/network/webApiClient', () => ({ fetchWebApi: jest.fn() }));
jest.mock('@/runtime/backend/currentSession', () => ({
  currentSession: jest.fn(),
  requireSession: jest.fn(),
}));

/**
 * In milliseconds: 30 × 60 × 1000.
 */
const HALF_HOUR = 1_800_000;
const TOKEN = 'ab'.repeat(32);
const LINK = JSON.stringify({ ok: true, data: { token: TOKEN } });
/** The file has to contain it as it is, with its spaces and long numbers. */
const EXPORT = '{ "schemaVersion": "2026-07-29.1", "id": 12345678901234567890 }';
const SESSION_ID = '0b000000-0000-4000-8000-000000000001';

/**
 * Builds a session whose token carries the given claims in its middle part, as a JWT does. The
 * user is the same in all of them, so only the claims can make a difference.
 */
function sessionWith(claims: object) {
  const token = ['head', btoa(JSON.stringify(claims)), 'signature'].join('.');
  const user = { id: '0a000000-0000-4000-8000-000000000001' };
  return { access_token: token, user } as NonNullable<Awaited<ReturnType<typeof currentSession>>>;
}
const session = sessionWith({ session_id: SESSION_ID });

beforeEach(() => {
  jest.useFakeTimers();
  jest.mocked(currentSession).mockResolvedValue(session);
  // Follows `currentSession` by default, so changing that one mock changes both. Tests of an
  // unreadable session override this one to return a network failure instead of `MISSING_SESSION`.
  jest.mocked(requireSession).mockImplementation(async () => {
    const current = await currentSession();
    return current ? { ok: true, session: current } : MISSING_SESSION;
  });
  // Every path but the export's gets the token response. The raw text is returned beside the
  // parsed data, as the file must be written from the text.
  jest.mocked(fetchWebApi).mockImplementation(async (path) => {
    const text = path === '/api/account-deletion/export' ? EXPORT : LINK;
    return { ok: true, data: JSON.parse(text), text };
  });
});
// The order counts: restoring first gives back the real `files.remove`, then a null session
// removes the retained export, and this still happens under the fake clock.
afterEach(async () => {
  jest.restoreAllMocks();
  await reconcileAccountDataExportsForSession(null);
  jest.useRealTimers();
});

test('an export can be shared again for half an hour, then its file is deleted', async () => {
  const result = await downloadAccountDataExport();
  expect(result).toMatchObject({ ok: true, fileRetained: true });
  // Only narrows the type for `fileUri`; the expectation above has already failed if no file was
  // retained.
  if (!result.fileRetained) return;
  // Parsing and writing the JSON again would fail here: the spaces would go, and the id would
  // become 12345678901234567000.
  expect(await files.readText(result.fileUri)).toBe(EXPORT);
  const [path, request] = jest.mocked(fetchWebApi).mock.lastCall ?? [];
  expect(path).toBe('/api/account-deletion/export');
  expect(request).toMatchObject({ body: JSON.stringify({ token: TOKEN }), session });

  expect(await shareRetainedAccountDataExport()).toEqual(result);
  // The download shares the file once itself; the second call is the repeated sharing.
  expect(shareAsync).toHaveBeenCalledTimes(2);
  expect(shareAsync).toHaveBeenLastCalledWith(result.fileUri, {
    mimeType: 'application/json',
    dialogTitle: 'Save or share Tarnova data export',
  });

  // The async variant also lets promises settle between timers, which a deletion started by a
  // timer needs.
  await jest.advanceTimersByTimeAsync(HALF_HOUR);
  expect(await files.info(result.fileUri)).toBeNull();
  expect(await shareRetainedAccountDataExport()).toEqual({
    ok: false,
    error: 'ACCOUNT_EXPORT_FILE_NOT_FOUND',
    fileRetained: false,
  });
});

test('reports a failure to share, not a missing file, when the session cannot be read', async () => {
  await downloadAccountDataExport();
  jest.mocked(currentSession).mockResolvedValue(null);
  // Separates "signed out" from "cannot tell": `currentSession` gives null in both cases, and only
  // this failure shows that the session could not be read.
  jest.mocked(requireSession).mockResolvedValue(networkFailure('offline'));
  expect(await shareRetainedAccountDataExport()).toMatchObject({
    error: 'ACCOUNT_EXPORT_PREPARE_FAILED',
  });

  // When the session can be read, sharing needs no connection.
  jest.mocked(currentSession).mockResolvedValue(session);
  // `requireSession` still answers offline here, so the success cannot depend on it.
  expect(await shareRetainedAccountDataExport()).toMatchObject({ ok: true });
});

test('a refreshed token keeps the export, another sign-in deletes it', async () => {
  await downloadAccountDataExport();
  // The token differs, but the session id is the same apart from its letter case, so the export
  // must stay.
  const refreshed = sessionWith({ session_id: SESSION_ID.toUpperCase(), exp: 2 });
  expect(await reconcileAccountDataExportsForSession(refreshed)).toMatchObject({ kept: 1 });
  // The id now starts with `0c` while the user is unchanged: the export belongs to one sign-in,
  // not to the account.
  const next = sessionWith({ session_id: SESSION_ID.replace('0b', '0c') });
  expect(await reconcileAccountDataExportsForSession(next)).toMatchObject({ deleted: 1, kept: 0 });
  expect(await getRetainedAccountDataExport()).toBeNull();
});

test('fetches nothing when the session has no valid id', async () => {
  // Calls from earlier tests would otherwise count in the last expectation.
  jest.mocked(fetchWebApi).mockClear();
  // No session at all, a token without a session id, and an id in the wrong format.
  for (const unnamed of [null, sessionWith({}), sessionWith({ session_id: '1' })]) {
    jest.mocked(currentSession).mockResolvedValue(unnamed);
    expect(await downloadAccountDataExport()).toMatchObject({ error: 'missing_session' });
  }
  expect(fetchWebApi).not.toHaveBeenCalled();
});

test('keeps the export when the session cannot be read', async () => {
  await downloadAccountDataExport();
  // Being offline is no proof of a sign-out, so nothing may be deleted.
  jest.mocked(requireSession).mockResolvedValue(networkFailure('offline'));
  expect(await reconcileCurrentAccountDataExports()).toMatchObject({ deleted: 0, kept: 1 });
  expect(await downloadAccountDataExport()).toMatchObject({
    error: 'ACCOUNT_EXPORT_PREPARE_FAILED',
  });
});

test('retries a failed deletion every five seconds until it succeeds', async () => {
  await downloadAccountDataExport();
  const remove = jest.spyOn(files, 'remove').mockRejectedValue(new Error('busy'));
  expect(await reconcileAccountDataExportsForSession(null)).toMatchObject({ failed: 1 });
  await jest.advanceTimersByTimeAsync(5_000);
  // Counts the calls of the first attempt together with those of the retry after five seconds.
  expect(remove).toHaveBeenCalledTimes(6);
  remove.mockRestore();
  await jest.advanceTimersByTimeAsync(5_000);
  // Both are 0 because the retry has already deleted the file, leaving nothing for the cleanup.
  expect(await cleanupExpiredAccountDataExports()).toMatchObject({ kept: 0, deleted: 0 });
  // Once the deletion has succeeded, neither a retry nor the expiry timer may remain.
  expect(jest.getTimerCount()).toBe(0);
});
