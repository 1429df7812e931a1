import { type Fields, recordsOf } from '@/domain/fields';
import { StoredRecord } from '@/runtime/storage/StoredRecord';

const MAX_ENTRIES = 6;

interface RecentEntriesOptions<Entry> {
  name: 'alpinix.search.history' | 'alpinix.search.recentlyViewed';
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
  private readonly record;

  constructor(private readonly options: RecentEntriesOptions<Entry>) {
    const { name, readEntry, idOf } = options;
    this.record = new StoredRecord({
      name,
      read(stored): Entry[] {
        const entries = recordsOf(stored).flatMap((entry) => readEntry(entry) ?? []);
        // Entries that had different ids when they were stored can have the same id later.
        const ids = entries.map(idOf);
        return entries.filter((_entry, place) => ids.indexOf(ids[place] ?? '') === place);
      },
    });
  }

  readonly get = async (): Promise<Entry[]> => (await this.record.read()) ?? [];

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

  private async change(make: (entries: Entry[]) => Entry[]): Promise<Entry[]> {
    const { value } = await this.record.change((entries) => make(entries ?? []));
    return value ?? [];
  }
}
