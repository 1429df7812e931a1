import { files } from '@/platform/files/files';

import { createAccountExportStorage } from './AccountExportStorage';
import { createManifest, parseManifest } from './exportManifest';

const NOW = 1_800_000_000_000;
const HALF_HOUR = 1_800_000;
const userId = '0a000000-0000-4000-8000-000000000001';
const otherUser = '0a000000-0000-4000-8000-000000000002';
const me = { userId, sessionId: '0b000000-0000-4000-8000-000000000001' };
const meElsewhere = { userId, sessionId: '0b000000-0000-4000-8000-000000000002' };
const other = { userId: otherUser, sessionId: me.sessionId };

const base = `${files.cacheFolder}exports-test/`;
const root = `${base}account-exports-v1/`;
const storage = createAccountExportStorage(files, base);
const nothing = { deleted: 0, kept: 0, failed: 0, malformed: 0, nextExpiresAt: null };

/** Writes an export directly, in a state that the storage itself would never produce. */
async function plant(
  identity: typeof me,
  manifest: object | string = createManifest(identity, NOW),
) {
  const entry = `${root}${identity.userId}-${identity.sessionId}/`;
  await files.createFolder(entry);
  await files.writeText(`${entry}tarnova-data.json`, '{}');
  const text = typeof manifest === 'string' ? manifest : JSON.stringify(manifest);
  await files.writeText(`${entry}manifest.json`, text);
}

afterEach(async () => {
  jest.restoreAllMocks();
  await files.remove(base);
});

test('an export expires after half an hour', async () => {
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
  expect(await storage.getRetained(me, NOW + HALF_HOUR)).toBeNull();
  expect(await files.list(root)).toEqual([]);
});

test('keeps an export only for the sign-in that fetched it', async () => {
  await Promise.all([plant(me), plant(meElsewhere), plant(other)]);
  expect(await storage.reconcile(me, NOW)).toMatchObject({ kept: 1, deleted: 2, malformed: 0 });
  expect(await storage.getRetained(meElsewhere, NOW)).toBeNull();
  expect(await files.list(root)).toEqual([]);
});

test('deletes the exports of a deleted user and keeps those of others', async () => {
  await Promise.all([plant(me), plant(meElsewhere), plant(other)]);
  expect(await storage.deleteForUser(userId.toUpperCase(), NOW)).toMatchObject({
    kept: 1,
    deleted: 2,
  });
  expect(await storage.getRetained(other, NOW)).not.toBeNull();
  expect(await storage.reconcile(null, NOW)).toMatchObject({ deleted: 1, kept: 0 });
});

const manifest = createManifest(me, NOW);

test.each([
  ['an extra key', { ...manifest, note: '' }],
  ['a version that is text', { ...manifest, version: '1' }],
  ['a creation time in the future', createManifest(me, NOW + 1)],
  ['a longer lifetime', { ...manifest, expiresAt: manifest.expiresAt + 1 }],
  ["somebody else's name", createManifest(other, NOW)],
  ['no JSON', '{'],
  ['too many bytes', JSON.stringify(manifest) + ' '.repeat(2_048)],
])('ignores an export whose manifest has %s', async (_, changes) => {
  await plant(me, changes);
  expect(await storage.cleanupExpired(NOW)).toEqual({ ...nothing, deleted: 1, malformed: 1 });
});

test('accepts owner ids in upper and lower case', () => {
  const inUpperCase = { ...manifest, userId: userId.toUpperCase() };
  expect(parseManifest(JSON.stringify(inUpperCase), me, NOW)).toEqual(manifest);
});

test('an interrupted write leaves no export, not even the previous one', async () => {
  await storage.write(me, 'old', NOW);
  const write = files.writeText;
  jest.spyOn(files, 'writeText').mockImplementation(async (uri, text) => {
    if (uri.endsWith('manifest.json')) throw new Error('The device is full');
    await write(uri, text);
  });
  await expect(storage.write(me, 'new', NOW)).rejects.toThrow('full');
  expect(await files.list(root)).toEqual([]);
  // The app may also be killed after writing the data and before writing the manifest.
  await files.createFolder(`${root}${me.userId}-${me.sessionId}/`);
  await write(`${root}${me.userId}-${me.sessionId}/tarnova-data.json`, 'torn');
  expect(await storage.getRetained(me, NOW)).toBeNull();
});

test('deletes stray files, but leaves unexpected names alone', async () => {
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

test('tries three times to delete, and continues with the next operation', async () => {
  await plant(me);
  const remove = jest.spyOn(files, 'remove').mockRejectedValue(new Error('busy'));
  const [failed, done] = [storage.reconcile(null, NOW), storage.cleanupExpired(NOW)];
  expect(await failed).toMatchObject({ failed: 1, deleted: 0 });
  expect(remove).toHaveBeenCalledTimes(3);
  expect(await done).toMatchObject({ kept: 1 });
});

test('without a base folder there is nothing to clean up, and nothing is stored', async () => {
  const nowhere = createAccountExportStorage(files, null);
  expect(await nowhere.reconcile(null, NOW)).toEqual(nothing);
  expect(await nowhere.getRetained(me, NOW)).toBeNull();
  await expect(nowhere.write(me, '{}', NOW)).rejects.toThrow('ACCOUNT_EXPORT_STORAGE_UNAVAILABLE');
});
