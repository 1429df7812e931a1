import { type Fields, fieldsOf } from '@/domain/fields';
import { keyValueStore } from '@/platform/keyValueStore';

/** Returns no fields when nothing is stored, and undefined when the stored text cannot be read. */
export async function readStoredFields(storageKey: string): Promise<Fields | undefined> {
  try {
    return fieldsOf(JSON.parse((await keyValueStore.getItem(storageKey)) ?? 'null'));
  } catch {
    return undefined;
  }
}

export const createdAtOf = ({ createdAt }: Fields) =>
  typeof createdAt === 'string' ? createdAt : new Date().toISOString();

/** Returns a function that shares one run of the work among simultaneous calls for a record. */
export function sharedWhileRunning<Result>() {
  const running = new Map<string, Promise<Result>>();
  return (storageKey: string, work: () => Promise<Result>): Promise<Result> => {
    const result = running.get(storageKey) ?? work().finally(() => running.delete(storageKey));
    running.set(storageKey, result);
    return result;
  };
}
