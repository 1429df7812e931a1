import { keyValueStore } from '@/platform/keyValueStore';

import type { StoredName } from './storedNames';

/** Returns the ids that records are stored with under a name. */
export async function storedIds(name: StoredName): Promise<string[]> {
  const keys = await keyValueStore.getAllKeys();
  return keys.filter((key) => key.startsWith(name)).map((key) => key.slice(name.length));
}
