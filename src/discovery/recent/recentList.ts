import { type Fields, recordsOf } from '@/domain/fields';
import { keyValueStore } from '@/platform/keyValueStore';
import { oneByOne } from '@/platform/oneByOne';

const MAX_ENTRIES = 6;

interface RecentListOptions<Entry> {
  key: string;
  /** Returns undefined for a stored record that cannot be used. */
  readEntry: (stored: Fields) => Entry | undefined;
  /** A new entry replaces an earlier one with the same id. */
  idOf: (entry: Entry) => string;
}

/**
 * A short list that is stored on the device, newest entry first, and shared by all users. Every
 * change resolves to the new list, even if the device could not store it.
 */
export function recentList<Entry>({ key, readEntry, idOf }: RecentListOptions<Entry>) {
  const inTurn = oneByOne();

  async function read(): Promise<Entry[]> {
    try {
      const stored: unknown = JSON.parse((await keyValueStore.getItem(key)) ?? '[]');
      const entries = recordsOf(stored).flatMap((entry) => readEntry(entry) ?? []);
      // Entries that had different ids when they were stored can have the same id later.
      const ids = entries.map(idOf);
      return entries.filter((_entry, place) => ids.indexOf(ids[place] ?? '') === place);
    } catch {
      return [];
    }
  }

  function change(make: (entries: Entry[]) => Entry[]): Promise<Entry[]> {
    return inTurn(async () => {
      const entries = make(await read());
      await keyValueStore.setItem(key, JSON.stringify(entries)).catch(() => undefined);
      return entries;
    });
  }

  const without = (entries: Entry[], id: string) => entries.filter((entry) => idOf(entry) !== id);

  return {
    get: () => inTurn(read),
    add: (entry: Entry) =>
      change((entries) => [entry, ...without(entries, idOf(entry))].slice(0, MAX_ENTRIES)),
    remove: (id: string) => change((entries) => without(entries, id)),
    clear: () => change(() => []),
  };
}
