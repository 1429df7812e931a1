import { deleteItemAsync, getItemAsync, setItemAsync } from 'expo-secure-store';

import { keyValueStore, type TextStore } from './keyValueStore';
import { oneByOne } from './oneByOne';

const inTurn = oneByOne();

/** The encrypted store takes only letters, digits, ".", "-" and "_" in a key. */
function encryptedKey(key: string) {
  return key.replace(/[^A-Za-z0-9.-]/g, (character) => `_${character.charCodeAt(0).toString(16)}_`);
}

/** Moves what an earlier version of the app kept in the clear under the same key. */
async function takeOverPlainText(key: string) {
  const text = await keyValueStore.getItem(key).catch(() => null);
  if (text === null) return null;
  try {
    await setItemAsync(encryptedKey(key), text);
    await keyValueStore.removeItem(key);
  } catch {
    // The text is good wherever it lies; the next writing of this key clears the plain copy.
  }
  return text;
}

/**
 * Texts that must not lie on the device in the clear. One that cannot be decrypted, say after the
 * device was restored from a backup, counts as none.
 */
export const secretStore: TextStore = {
  getItem: (key) =>
    inTurn(async () => {
      const text = await getItemAsync(encryptedKey(key)).catch(() => null);
      return text ?? takeOverPlainText(key);
    }),
  setItem: (key, text) =>
    inTurn(async () => {
      await setItemAsync(encryptedKey(key), text);
      // The text is stored, and is read before any plain copy that stays.
      await keyValueStore.removeItem(key).catch(() => undefined);
    }),
  removeItem: (key) =>
    inTurn(async () => {
      await Promise.all([deleteItemAsync(encryptedKey(key)), keyValueStore.removeItem(key)]);
    }),
};
