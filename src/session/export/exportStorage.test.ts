/*
 * Tests the export storage on the files module itself, in a folder that is removed after each
 * test. Exports come about in two ways: through storage.write, which leaves just one, or through
 * plant, which bypasses it to set up several or damaged ones. The clock is passed in as NOW, so
 * expiry is exact without fake timers. Most tests compare the cleanup report and then look at what
 * is left in the root folder.
 */
import { files } from '@/platform/files/files';

import { createManifest, parseManifest } from './exportManifest';
import { createAccountExportStorage } from './exportStorage';

const NOW = 1_800_000_000_000;
const HALF_HOUR = 1_800_000;
const userId = '0a000000-0000-4000-8000-000000000001';
const otherUser = '0a000000-0000-4000-8000-000000000002';
const me = { userId, sessionId: '0b000000-0000-4000-8000-000000000001' };
const meElsewhere = { userId, sessionId: '0b000000-0000-4000-8000-000000000002' };
/**
 * Shares its session ID with "me", so only the user ID tells the two apart.
 */
const other = { userId: otherUser, sessionId: me.sessionId };

const base = `${files.cacheFolder}exports-test/`;
const root = `${base}account-exports-v1/`;
const storage = createAccountExportStorage(files, base);
/**
 * The report when there was nothing to do; the expectations below spread it and override what
 * differs.
 */
const nothing = { deleted: 0, kept: 0, failed: 0, malformed: 0, nextExpiresAt: null };

/** Puts an export beside the others, as no sequence of writes would leave it. */
async function plant(
  identity: typeof me,
  manifest: object | string = createManifest(identity, NOW),
) {
  // Must follow the naming of the storage itself, or cleanup would take the folder for a stray.
  const entry = `${root}${identity.userId}-${identity.sessionId}/`;
  await files.createFolder(entry);
  await files.writeText(`${entry}tarnova-data.json`, '{}');
  const text = typeof manifest === 'string' ? manifest : JSON.stringify(manifest);
  await files.writeText(`${entry}manifest.json`, text);
}

afterEach(async () => {
  // Comes first, because one test makes files.remove fail, and the folder could not be removed
  // while that mock is in place.
  jest.restoreAllMocks();
  await files.remove(base);
});

test('an export lives for half an hour', async () => {
  // The root folder does not exist yet, which counts as empty and not as a failure.
  expect(await storage.cleanupExpired(NOW)).toEqual(nothing);
  const written = await storage.write(me, '{"a":1}', NOW);
  expect(written.expiresAt).toBe(NOW + HALF_HOUR);
  expect(await files.readText(written.fileUri)).toBe('{"a":1}');

  expect(await storage.cleanupExpired(NOW + HALF_HOUR - 1)).toEqual({
    ...nothing,
    kept: 1,
    nextExpiresAt: NOW + HALF_HOUR,
  });
  expect(await storage.getRetained(me, NOW + HALF_HOUR - 1)).toEqual(written);
  // The expiry time itself is already too late: an export is kept only while expiresAt is greater
  // than now.
  expect(await storage.getRetained(me, NOW + HALF_HOUR)).toBeNull();
  expect(await files.list(root)).toEqual([]);
});

test('only the sign-in that fetched an export keeps it', async () => {
  await Promise.all([plant(me), plant(meElsewhere), plant(other)]);
  // Both parts of the identity must match, so the same user's other session goes as well as the
  // other user's export.
  expect(await storage.reconcile(me, NOW)).toMatchObject({ kept: 1, deleted: 2, malformed: 0 });
  // Asking for one identity deletes the exports of all others, so this call also removes the one
  // that was just kept.
  expect(await storage.getRetained(meElsewhere, NOW)).toBeNull();
  expect(await files.list(root)).toEqual([]);
});

test("a deleted user's exports go, another one's stays", async () => {
  await Promise.all([plant(me), plant(meElsewhere), plant(other)]);
  // The storage lowercases the ID before it compares, so the uppercase form still finds both
  // folders.
  expect(await storage.deleteForUser(userId.toUpperCase(), NOW)).toMatchObject({
    kept: 1,
    deleted: 2,
  });
  expect(await storage.getRetained(other, NOW)).not.toBeNull();
  expect(await storage.reconcile(null, NOW)).toMatchObject({ deleted: 1, kept: 0 });
});

const manifest = createManifest(me, NOW);

// Each case spoils a valid manifest in one respect. The padded one is still valid JSON, since
// trailing blanks are allowed, and fails only because it exceeds 2,048 bytes.
test.each([
  ['a key too many', { ...manifest, note: '' }],
  ['a version that is text', { ...manifest, version: '1' }],
  ['a time still to come', createManifest(me, NOW + 1)],
  ['a longer life', { ...manifest, expiresAt: manifest.expiresAt + 1 }],
  ["somebody else's name", createManifest(other, NOW)],
  ['no JSON', '{'],
  ['too many bytes', JSON.stringify(manifest) + ' '.repeat(2_048)],
])('a manifest with %s is worth nothing', async (_, given) => {
  await plant(me, given);
  expect(await storage.cleanupExpired(NOW)).toEqual({ ...nothing, deleted: 1, malformed: 1 });
});

test('a manifest names its owner in any case', () => {
  const shouted = { ...manifest, userId: userId.toUpperCase() };
  expect(parseManifest(JSON.stringify(shouted), me, NOW)).toEqual(manifest);
});

test('an export whose writing broke off leaves nothing, not even the one before', async () => {
  await storage.write(me, 'old', NOW);
  // Keeps the real function, which the mock needs to let the data file through and fail on the
  // manifest alone.
  const write = files.writeText;
  jest.spyOn(files, 'writeText').mockImplementation(async (uri, text) => {
    if (uri.endsWith('manifest.json')) throw new Error('The device is full');
    await write(uri, text);
  });
  await expect(storage.write(me, 'new', NOW)).rejects.toThrow('full');
  // The old export went before the writing began, and the new one's folder was removed after the
  // error.
  expect(await files.list(root)).toEqual([]);
  // The app may also end right there: then the data stands alone.
  await files.createFolder(`${root}${me.userId}-${me.sessionId}/`);
  await write(`${root}${me.userId}-${me.sessionId}/tarnova-data.json`, 'torn');
  expect(await storage.getRetained(me, NOW)).toBeNull();
});

// "stray.txt" is a permitted name that belongs to no identity, so it is deleted. "two words"
// contains a blank, which the name pattern forbids, so it is not touched and counts as failed.
// Both count as malformed.
test('strays are deleted, names of unknown making are left alone', async () => {
  await files.createFolder(root);
  await files.writeText(`${root}stray.txt`, '');
  await files.writeText(`${root}two words`, '');
  expect(await storage.reconcile(null, NOW)).toEqual({
    ...nothing,
    deleted: 1,
    failed: 1,
    malformed: 2,
  });
});

test('tries three times to delete, and goes on with the next operation', async () => {
  await plant(me);
  const remove = jest.spyOn(files, 'remove').mockRejectedValue(new Error('busy'));
  // Both are queued at once. The second runs although the first could not delete, and finds the
  // export still there and unexpired.
  const [failed, done] = [storage.reconcile(null, NOW), storage.cleanupExpired(NOW)];
  expect(await failed).toMatchObject({ failed: 1, deleted: 0 });
  expect(remove).toHaveBeenCalledTimes(3);
  expect(await done).toMatchObject({ kept: 1 });
});

test('a device without a place for files has nothing to clean up and stores nothing', async () => {
  // Without a base folder no entry path can be formed: cleanup and lookup return empty results,
  // while write rejects so that the caller learns that nothing was stored.
  const nowhere = createAccountExportStorage(files, null);
  expect(await nowhere.reconcile(null, NOW)).toEqual(nothing);
  expect(await nowhere.getRetained(me, NOW)).toBeNull();
  await expect(nowhere.write(me, '{}', NOW)).rejects.toThrow('ACCOUNT_EXPORT_STORAGE_UNAVAILABLE');
});
