import { type Fields, recordsOf } from '@/domain/fields';
import { keyValueStore } from '@/platform/keyValueStore';
import { oneByOne } from '@/platform/oneByOne';

const MAX_ENTRIES = 6;

interface RecentEntriesOptions<Entry> {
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
export class RecentEntries<Entry> {
  private readonly inTurn = oneByOne();

  constructor(private readonly options: RecentEntriesOptions<Entry>) {}

  readonly get = (): Promise<Entry[]> => this.inTurn(() => this.read());

  add(entry: Entry): Promise<Entry[]> {
    const id = this.options.idOf(entry);
    return this.change((entries) => [entry, ...this.without(entries, id)].slice(0, MAX_ENTRIES));
  }

  readonly remove = (id: string): Promise<Entry[]> =>
    this.change((entries) => this.without(entries, id));

  readonly clear = (): Promise<Entry[]> => this.change(() => []);

  private without(entries: Entry[], id: string): Entry[] {
    return entries.filter((entry) => this.options.idOf(entry) !== id);
  }

  private change(make: (entries: Entry[]) => Entry[]): Promise<Entry[]> {
    return this.inTurn(async () => {
      const entries = make(await this.read());
      const text = JSON.stringify(entries);
      await keyValueStore.setItem(this.options.key, text).catch(() => undefined);
      return entries;
    });
  }

  private async read(): Promise<Entry[]> {
    const { key, readEntry, idOf } = this.options;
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
}
