import { fieldsOf, parseJson } from '@/domain/fields';
import { keyValueStore } from '@/platform/keyValueStore';

const FIRST_ID = /[\da-f]{8}(?:-[\da-f]{4}){3}-[\da-f]{12}/i;

/**
 * Data belongs to a user if its key starts with the user's id, or if the record has an `ownerId`.
 */
async function belongsTo(userId: string, key: string): Promise<boolean> {
  if (FIRST_ID.exec(key)?.[0] === userId) return true;
  return fieldsOf(parseJson(await keyValueStore.getItem(key))).ownerId === userId;
}

export type ForgetApplication = (userId: string) => Promise<void>;

/** Deletes all data that the device has stored for a deleted account. Never rejects. */
export async function forgetUser(
  userId: string,
  forgetApplication: ForgetApplication,
): Promise<void> {
  try {
    await forgetApplication(userId);
    const keys = await keyValueStore.getAllKeys();
    const own = await Promise.all(keys.map((key) => belongsTo(userId, key)));
    const ownKeys = keys.filter((_, index) => own[index]);
    if (ownKeys.length > 0) await keyValueStore.multiRemove(ownKeys);
  } catch {
    // A storage failure must not prevent the user from being signed out.
  }
}
