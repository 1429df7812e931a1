/*
 * Exercises stored records and the deletion of one user's data against the two stores, reading
 * results back through the same store methods. Each helper call makes a new record object, so the
 * ordering in the first test has to hold across objects with the same key. The key-value store is
 * emptied after each test, because leftover keys would fail the comparison of everything that
 * remains.
 */
import { keyValueStore } from '@/platform/keyValueStore';
import { secretStore } from '@/platform/secretStore';

import { forgetUser } from './forgetUser';
import { StoredRecord } from './StoredRecord';

const ANN = '11111111-1111-4111-8111-111111111111';
const BOB = '22222222-2222-4222-8222-222222222222';

const full = new Error('The database is full');

const record = () =>
  new StoredRecord({
    name: 'tarnova/booking-operation/v1/',
    id: `${ANN}/coach`,
    read: (stored) => (typeof stored === 'number' ? stored : undefined),
  });

afterEach(async () => {
  // Mocks go first, so that the cleanup runs on the real store methods.
  jest.restoreAllMocks();
  await keyValueStore.multiRemove(await keyValueStore.getAllKeys());
});

test('changes a record one step after another, through any object that stands for it', async () => {
  const add = () => record().change((count = 0) => count + 1);
  await Promise.all([add(), record().write(5), add(), add()]);
  // The steps apply in call order: 0 + 1 = 1, the write makes it 5, and the last two additions
  // give 7.
  expect(await record().read()).toBe(7);
});

test('reports what the phone could not store, and changes nothing that it could not read', async () => {
  await record().write(1);
  jest.spyOn(keyValueStore, 'setItem').mockRejectedValueOnce(full);
  expect(await record().write(2)).toBe(false);
  jest.spyOn(keyValueStore, 'getItem').mockRejectedValueOnce(full);
  expect(await record().change(() => 3)).toEqual({ value: 3, isStored: false });
  expect(await record().read()).toBe(1);
});

test('forgets what belongs to a user, in the key, in a field, and encrypted', async () => {
  // Bob's id directly follows the name in the first key, so Ann's id later in it does not make the
  // record hers.
  const kept = {
    [`tarnova/booking-operation/v1/${BOB}/${ANN}`]: '1',
    [`@tarnova/messages/v2/${BOB}/inbox`]: '[]',
    'alpinix.locale': 'en',
    'review-draft:1': JSON.stringify({ ownerId: BOB }),
  };
  const forgotten = {
    [`tarnova/booking-operation/v1/${ANN}/${BOB}`]: '1',
    [`@tarnova/messages/v2/${ANN}/draft/1`]: 'Hello',
    'alpinix.startup-role.v2': JSON.stringify({ userId: ANN }),
    'review-draft:2': JSON.stringify({ ownerId: ANN }),
  };
  for (const [key, text] of Object.entries({ ...kept, ...forgotten })) {
    await keyValueStore.setItem(key, text);
  }
  await secretStore.setItem('coach-launch-identity-v1', JSON.stringify({ coachUserId: ANN }));

  // Only the first 2 is replaced, which gives an id that owns none of these records, so the secret
  // must survive this call.
  await forgetUser(BOB.replace('2', '3'));
  expect(await secretStore.getItem('coach-launch-identity-v1')).not.toBeNull();
  await forgetUser(ANN);
  expect((await keyValueStore.getAllKeys()).toSorted()).toEqual(Object.keys(kept).toSorted());
  expect(await secretStore.getItem('coach-launch-identity-v1')).toBeNull();
});
