/*
 * Checks the cache of drafts, pending messages and the inbox against the records that are really
 * in the store. A scope has to be begun and then authorized before it gives access, so `begin`
 * stops after the first step and `own` takes both.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';

import {
  authorizeThreadCache,
  beginThreadCachePageScope,
  clearThreadCache,
  readDraft,
  readInboxCache,
  readPending,
  writeDraft,
} from './messageThreadCache';

const ID = 'abcdefab-1111-4111-8111-111111111111';
const key = (kind: string, id = ID) => `@tarnova/messages/v2/me/${kind}/${id}`;

async function begin(userId = 'me') {
  // The id is passed in upper case while `key` uses lower case, so the tests also show that
  // records are stored under the lower-case spelling.
  const scope = await beginThreadCachePageScope(userId, ID.toUpperCase());
  if (!scope) throw new Error('No scope was begun');
  return scope;
}

async function own(userId = 'me') {
  const scope = await begin(userId);
  await authorizeThreadCache(scope);
  return scope;
}

beforeEach(() => AsyncStorage.clear());

test('only the newest scope can read and write, and only after the server has responded', async () => {
  const first = await own();
  await writeDraft(first, 'kept');
  const second = await begin();
  // Neither write may take effect: the first scope has been superseded, and the second is not
  // authorized yet. `undefined` means that the scope may not read, `null` that there is no draft.
  await Promise.all([writeDraft(first, 'late'), writeDraft(second, 'early')]);
  expect(await readDraft(second)).toBeUndefined();
  expect(await authorizeThreadCache(first)).toBe(false);
  expect(await clearThreadCache('me', ID, first)).toBe(false);

  await authorizeThreadCache(second);
  expect(await readDraft(second)).toBe('kept');
  expect(await readDraft(await own('another'))).toBeNull();
});

test('revoking a thread removes its records under any spelling of its id, and ignores later writes', async () => {
  const scope = await own();
  await AsyncStorage.setItem(key('pending', ID.toUpperCase()), '[]');
  // The three calls start without waiting for each other. Draft 'a' is removed by the revocation,
  // 'b' comes after it and is ignored, and just the control record stays.
  await Promise.all([
    writeDraft(scope, 'a'),
    clearThreadCache('me', ID, scope),
    writeDraft(scope, 'b'),
  ]);
  expect(await AsyncStorage.getAllKeys()).toEqual([key('control')]);
});

// The legacy draft is stored under the upper-case id. Two different drafts cancel each other out,
// and the legacy record is gone in each case.
test.each([
  ['same', 'same', 'same'],
  ['old', null, 'old'],
  ['old', 'new', null],
])('merges the drafts %j and %j into %j', async (legacy, canonical, draft) => {
  await AsyncStorage.setItem(key('draft', ID.toUpperCase()), legacy);
  if (canonical) await AsyncStorage.setItem(key('draft'), canonical);
  expect(await readDraft(await own())).toBe(draft);
  expect(await AsyncStorage.getItem(key('draft'))).toBe(draft);
  expect(await AsyncStorage.getItem(key('draft', ID.toUpperCase()))).toBeNull();
});

test('invalid records are read as empty, and a corrupt control record counts as revoked', async () => {
  await AsyncStorage.multiSet([
    [key('control'), '{torn'],
    [key('pending'), '[7, {"content": {}}]'],
    ['@tarnova/messages/v2/me/inbox', '{}'],
  ]);
  // Uses `begin` rather than `own`, so that the rewritten control record can be seen before
  // authorization.
  const scope = await begin();
  expect(await AsyncStorage.getItem(key('control'))).toMatch(/^{"generation":1,"revoked":true/);
  expect(await authorizeThreadCache(scope)).toBe(true);
  expect(await readPending(scope)).toEqual([]);
  expect(await readInboxCache('me')).toBeUndefined();
});
