import { parseJson } from '@/domain/fields';
import { keyValueStore } from '@/platform/keyValueStore';
import { oneByOneFor } from '@/platform/oneByOne';
import { secretStore } from '@/platform/secretStore';

import { type OwnerField, SECRET_NAMES, type StoredName } from './storedNames';

interface StoredRecordOptions<Name extends StoredName, Value> {
  name: Name;
  /** Follows the name in the key, and begins with the user's id if the name belongs to a user. */
  id?: string;
  /** The value is a string, which is stored as it is and not as JSON. */
  isText?: boolean;
  /** Returns undefined for a stored value that cannot be used, for example because it is too old. */
  read: (stored: unknown) => Value | undefined;
}

interface Change<Value> {
  value: Value | undefined;
  isStored: boolean;
}

/**
 * One record on the phone. Its operations run one after another, so that a slow write cannot undo a
 * later one. They never reject.
 */
export class StoredRecord<Name extends StoredName, Value> {
  private readonly key: string;
  private readonly store;
  private readonly inTurn;

  constructor(private readonly options: StoredRecordOptions<Name, Value>) {
    this.key = options.name + (options.id ?? '');
    this.store = SECRET_NAMES.includes(options.name) ? secretStore : keyValueStore;
    this.inTurn = oneByOneFor(this.key);
  }

  /** Returns undefined if nothing usable is stored. Removes what cannot be used. */
  read(): Promise<Value | undefined> {
    return this.inTurn(() => this.load()).catch(() => undefined);
  }

  /** Returns whether the value was stored. */
  write(value: Value & OwnerField<Name>): Promise<boolean> {
    return this.inTurn(() => this.replace(value));
  }

  /**
   * Stores what `make` returns for the current value, or removes the record if that is undefined.
   * The new value is returned even if the phone could not store it.
   */
  change(
    make: (value: Value | undefined) => (Value & OwnerField<Name>) | undefined,
  ): Promise<Change<Value>> {
    return this.inTurn(async () => {
      let before: Value | undefined;
      try {
        before = await this.load();
      } catch {
        return { value: make(undefined), isStored: false };
      }
      const value = make(before);
      return { value, isStored: value === before || (await this.replace(value)) };
    });
  }

  /** Returns whether nothing is stored any more. */
  remove(): Promise<boolean> {
    return this.inTurn(() => this.replace(undefined));
  }

  private async load(): Promise<Value | undefined> {
    const text = await this.store.getItem(this.key);
    if (text === null) return undefined;
    const value = this.options.read(this.options.isText ? text : parseJson(text));
    if (value === undefined) await this.replace(undefined);
    return value;
  }

  private async replace(value: Value | undefined): Promise<boolean> {
    const { key, store } = this;
    try {
      if (value === undefined) await store.removeItem(key);
      else await store.setItem(key, this.options.isText ? String(value) : JSON.stringify(value));
      return true;
    } catch {
      return false;
    }
  }
}
