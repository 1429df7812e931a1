import { deleteItemAsync, getItemAsync, setItemAsync } from 'expo-secure-store';

import { keyValueStore, type TextStore } from './keyValueStore';
import { oneByOne } from './oneByOne';

const WAITS_MS = [300, 700, 1_000];

const inTurn = oneByOne();
/** What each key held when it was last read or written. An unreadable text counts as missing. */
const known = new Map<string, string | null>();

/** The encrypted store accepts only letters, digits, ".", "-" and "_" in a key. */
function encryptedKey(key: string) {
  return key.replace(/[^A-Za-z0-9.-]/g, (character) => `_${character.charCodeAt(0).toString(16)}_`);
}

async function writeEncrypted(key: string, text: string) {
  await setItemAsync(encryptedKey(key), text);
  known.set(key, text);
}

/** Moves a text that an earlier version of the app stored unencrypted under the same key. */
async function migratePlainText(key: string) {
  const text = await keyValueStore.getItem(key).catch(() => null);
  if (text === null) return null;
  try {
    await writeEncrypted(key, text);
    await keyValueStore.removeItem(key);
  } catch {
    // The text is still usable; the next write to this key removes the unencrypted copy.
  }
  return text;
}

/**
 * On some phones, the key store fails now and then, for example while the phone is starting. A text
 * that this process knows is still valid then, because nothing else changes it.
 */
async function readEncrypted(key: string) {
  const read = async () => {
    const text = await getItemAsync(encryptedKey(key));
    known.set(key, text);
    return text;
  };
  for (const waitMs of WAITS_MS) {
    try {
      return await read();
    } catch {
      if (known.has(key)) return known.get(key);
      await new Promise((resolve) => setTimeout(resolve, waitMs));
    }
  }
  return read().catch(() => {
    known.set(key, null);
    return null;
  });
}

/**
 * Stores texts encrypted on the device. A text that cannot be decrypted, for example after the
 * device was restored from a backup, counts as missing.
 */
export const secretStore: TextStore = {
  getItem: (key) =>
    inTurn(async () => {
      return (await readEncrypted(key)) ?? migratePlainText(key);
    }),
  setItem: (key, text) =>
    inTurn(async () => {
      await writeEncrypted(key, text);
      // Errors are ignored, because the encrypted text takes precedence over an unencrypted copy.
      await keyValueStore.removeItem(key).catch(() => undefined);
    }),
  removeItem: (key) =>
    inTurn(async () => {
      known.delete(key);
      await Promise.all([deleteItemAsync(encryptedKey(key)), keyValueStore.removeItem(key)]);
    }),
};
