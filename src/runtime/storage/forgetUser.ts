import { fieldsOf, parseJson } from '@/domain/fields';
import { keyValueStore } from '@/platform/keyValueStore';
import { secretStore } from '@/platform/secretStore';

import { SECRET_NAMES, STORED_NAMES } from './storedNames';

/** Whether a record is one of this user's. Reads it only if its key does not tell. */
async function belongsTo(
  userId: string,
  key: string,
  read: (key: string) => Promise<string | null>,
): Promise<boolean> {
  const [name, owner] = Object.entries(STORED_NAMES).find(([name]) => key.startsWith(name)) ?? [];
  if (!name || !owner || owner === 'device') return false;
  if (owner === 'user') return key.startsWith(name + userId);
  return fieldsOf(parseJson(await read(key)))[owner] === userId;
}

/** Deletes everything that the phone has stored for a user. Never rejects. */
export async function forgetUser(userId: string): Promise<void> {
  const forgetOpen = async () => {
    const keys = await keyValueStore.getAllKeys();
    const own = await Promise.all(keys.map((key) => belongsTo(userId, key, keyValueStore.getItem)));
    const ownKeys = keys.filter((_key, index) => own[index]);
    // The phone's key-value store does not accept an empty list.
    if (ownKeys.length > 0) await keyValueStore.multiRemove(ownKeys);
  };
  const forgetSecret = async (key: string) => {
    if (await belongsTo(userId, key, secretStore.getItem)) await secretStore.removeItem(key);
  };
  await Promise.allSettled([forgetOpen(), ...SECRET_NAMES.map(forgetSecret)]);
}
