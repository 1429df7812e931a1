import { type Fields, fieldsOf } from '@/domain/fields';
import { keyValueStore } from '@/platform/keyValueStore';

/** No fields where nothing is stored; nothing at all where what is stored cannot be read. */
export async function readStoredFields(storageKey: string): Promise<Fields | undefined> {
  try {
    return fieldsOf(JSON.parse((await keyValueStore.getItem(storageKey)) ?? 'null'));
  } catch {
    return undefined;
  }
}

export const createdAtOf = ({ createdAt }: Fields) =>
  typeof createdAt === 'string' ? createdAt : new Date().toISOString();

/** Gives a function by which all who ask for a record at one time share the first one's work. */
export function sharedWhileRunning<Result>() {
  const running = new Map<string, Promise<Result>>();
  return (storageKey: string, work: () => Promise<Result>): Promise<Result> => {
    const result = running.get(storageKey) ?? work().finally(() => running.delete(storageKey));
    running.set(storageKey, result);
    return result;
  };
}
