import { keyValueStore } from '@/platform/keyValueStore';

import { NAMESPACE } from './store/storeKeys';

/** Earlier versions stored a copy of each opened conversation, which filled the phone's store. */
export async function removeThreadCopies(): Promise<void> {
  const keys = await keyValueStore.getAllKeys();
  const copies = keys.filter((key) => key.startsWith(NAMESPACE) && key.includes('/thread/'));
  // The phone's key-value store does not accept an empty list.
  if (copies.length > 0) await keyValueStore.multiRemove(copies);
}
