import { getItemAsync, setItemAsync } from 'expo-secure-store';

import { keyValueStore } from './keyValueStore';
import { secretStore } from './secretStore';

const KEY = 'tarnova:some_session';
const ENCRYPTED_KEY = 'tarnova_3a_some_5f_session';

beforeEach(() => secretStore.removeItem(KEY));

/** Reads the text while the key store fails the given number of times. */
async function readAfterFaults(count: number): Promise<string | null> {
  const fail = () => Promise.reject(new Error('Could not decrypt the value'));
  for (let fault = 0; fault < count; fault += 1)
    jest.mocked(getItemAsync).mockImplementationOnce(fail);
  jest.useFakeTimers();
  const text = secretStore.getItem(KEY);
  await jest.advanceTimersByTimeAsync(2_000);
  jest.useRealTimers();
  return text;
}

test('stores a text encrypted, under any key, and separate from similar keys', async () => {
  await secretStore.setItem(KEY, 'token');
  await secretStore.setItem('tarnova_some:session', 'another');

  expect(await secretStore.getItem(KEY)).toBe('token');
  expect(await keyValueStore.getItem(KEY)).toBeNull();

  await secretStore.removeItem(KEY);
  expect(await secretStore.getItem(KEY)).toBeNull();
});

test('moves an unencrypted text under the same key', async () => {
  await keyValueStore.setItem(KEY, 'old token');

  expect(await secretStore.getItem(KEY)).toBe('old token');
  expect(await keyValueStore.getItem(KEY)).toBeNull();
  expect(await secretStore.getItem(KEY)).toBe('old token');
});

test('never replaces a newer text with an old unencrypted one', async () => {
  await keyValueStore.setItem(KEY, 'old token');
  await Promise.all([secretStore.getItem(KEY), secretStore.setItem(KEY, 'new token')]);
  expect(await secretStore.getItem(KEY)).toBe('new token');

  await keyValueStore.setItem(KEY, 'old token');
  await secretStore.removeItem(KEY);
  expect(await secretStore.getItem(KEY)).toBeNull();
});

test('treats a text that cannot be decrypted as missing, and continues to work', async () => {
  await setItemAsync(ENCRYPTED_KEY, 'token');
  expect(await readAfterFaults(4)).toBeNull();
  // Only the first read waits for the key store to recover.
  expect(await readAfterFaults(1)).toBeNull();

  await secretStore.setItem(KEY, 'new token');
  expect(await secretStore.getItem(KEY)).toBe('new token');
});

test('reads a text again when the key store has failed, and then still knows it', async () => {
  await setItemAsync(ENCRYPTED_KEY, 'token');
  expect(await readAfterFaults(3)).toBe('token');
  expect(await readAfterFaults(1)).toBe('token');

  await secretStore.removeItem(KEY);
  expect(await readAfterFaults(4)).toBeNull();
});

test('rejects when a text could not be stored, and never stores it unencrypted', async () => {
  jest.mocked(setItemAsync).mockRejectedValueOnce(new Error('No key store'));
  await expect(secretStore.setItem(KEY, 'token')).rejects.toThrow('No key store');
  expect(await secretStore.getItem(KEY)).toBeNull();
});

test('works while the unencrypted store fails', async () => {
  const broken = new Error('The database cannot be opened');
  jest.spyOn(keyValueStore, 'getItem').mockRejectedValueOnce(broken);
  expect(await secretStore.getItem(KEY)).toBeNull();

  jest.spyOn(keyValueStore, 'removeItem').mockRejectedValueOnce(broken);
  await secretStore.setItem(KEY, 'token');
  expect(await secretStore.getItem(KEY)).toBe('token');
});
