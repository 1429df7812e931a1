import { keyValueStore } from '@/platform/keyValueStore';

import {
  readStartupRolePreview,
  STARTUP_ROLE_CACHE_TTL_MS,
  writeStartupRolePreview,
} from './rolePreview';

const STARTUP_ROLE_CACHE_KEY = 'alpinix.startup-role.v2';
const LEGACY_KEY = 'alpinix.startup-role.v1';
const NOW = Date.UTC(2026, 0, 15);
const HOUR = 3_600_000;

const preview = (changes: object = {}) => {
  const verifiedAt = NOW - HOUR;
  const expiresAt = verifiedAt + STARTUP_ROLE_CACHE_TTL_MS;
  const valid = { schema: 2, userId: 'user', role: 'coach', verifiedAt, expiresAt };
  return JSON.stringify({ ...valid, ...changes });
};

beforeEach(() => jest.spyOn(Date, 'now').mockReturnValue(NOW));

test.each([
  ['another user', { userId: 'other' }],
  ['an administrator', { role: 'admin' }],
  ['an older schema', { schema: 1 }],
  ['another lifetime', { expiresAt: NOW - HOUR + STARTUP_ROLE_CACHE_TTL_MS + 1 }],
  ['the future', { verifiedAt: NOW + 1, expiresAt: NOW + 1 + STARTUP_ROLE_CACHE_TTL_MS }],
  ['a day ago', { verifiedAt: NOW - STARTUP_ROLE_CACHE_TTL_MS, expiresAt: NOW }],
])('removes a preview of %s', async (_case, changes) => {
  await keyValueStore.setItem(STARTUP_ROLE_CACHE_KEY, preview());
  expect(await readStartupRolePreview('user')).toBe('coach');
  await keyValueStore.setItem(STARTUP_ROLE_CACHE_KEY, preview(changes));
  expect(await readStartupRolePreview('user')).toBeNull();
  expect(await keyValueStore.getItem(STARTUP_ROLE_CACHE_KEY)).toBeNull();
});

test('migrates a preview of an earlier app version and keeps its age', async () => {
  await keyValueStore.setItem(LEGACY_KEY, preview({ schema: 1 }));
  expect(await readStartupRolePreview('user')).toBe('coach');
  expect(await keyValueStore.getItem(STARTUP_ROLE_CACHE_KEY)).toBe(preview());
  expect(await keyValueStore.getItem(LEGACY_KEY)).toBeNull();
});

test('stores no administrator role, and deletes the role stored before', async () => {
  await writeStartupRolePreview('user', 'coach');
  await writeStartupRolePreview('user', 'admin');
  expect(await keyValueStore.getItem(STARTUP_ROLE_CACHE_KEY)).toBeNull();
});
