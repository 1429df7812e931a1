import { forgetApplicationOf } from '@/coach/onboarding/storedApplication';
import { fieldsOf, parseJson } from '@/domain/fields';
import { keyValueStore } from '@/platform/keyValueStore';

const FIRST_ID = /[\da-f]{8}(?:-[\da-f]{4}){3}-[\da-f]{12}/i;

/** A record of a user has the user's id first in its key, or names an owner. */
async function belongsTo(userId: string, key: string): Promise<boolean> {
  if (FIRST_ID.exec(key)?.[0] === userId) return true;
  return fieldsOf(parseJson(await keyValueStore.getItem(key))).ownerId === userId;
}

/** Removes all that the device has stored of an account that no longer exists. Never fails. */
export async function forgetUser(userId: string): Promise<void> {
  try {
    await forgetApplicationOf(userId);
    const keys = await keyValueStore.getAllKeys();
    const own = await Promise.all(keys.map((key) => belongsTo(userId, key)));
    const gone = keys.filter((_, index) => own[index]);
    if (gone.length > 0) await keyValueStore.multiRemove(gone);
  } catch {
    // A store that does not answer must not keep the user signed in.
  }
}
