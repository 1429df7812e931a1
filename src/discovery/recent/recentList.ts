import { type Fields, recordsOf } from '@/domain/fields';
import { keyValueStore } from '@/platform/keyValueStore';
import { oneByOne } from '@/platform/oneByOne';

const MAX_ENTRIES = 6;

interface RecentListOptions<Entry> {
  key: string;
  /** Gives nothing for a stored record that is of no use. */
  readEntry: (stored: Fields) => Entry | undefined;
  /** Of two entries with the same id, the later one takes the earlier one's place. */
  idOf: (entry: Entry) => string;
}

/**
 * A short list on the device, newest first. It belongs to the device and not to a user. Every
 * change resolves with the list that it meant to store, even when the device refuses to keep it.
 */
export function recentList<Entry>({ key, readEntry, idOf }: RecentListOptions<Entry>) {
  const inTurn = oneByOne();

  async function read(): Promise<Entry[]> {
    try {
      const stored: unknown = JSON.parse((await keyValueStore.getItem(key)) ?? '[]');
      const entries = recordsOf(stored).flatMap((entry) => readEntry(entry) ?? []);
      // Entries that were stored apart can read as the same one later.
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
