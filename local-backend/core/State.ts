/**
 * `sample`: the sample accounts with their orders, messages and earnings.
 * `empty`: the same accounts without any of that, as new users see the app.
 * `crowd`: 5,000 coaches, for measurements.
 * `busy`: `crowd`, and years of history for the sample accounts.
 */
export const DATA_SETS = ['sample', 'empty', 'crowd', 'busy'] as const;
export type DataSetName = (typeof DATA_SETS)[number];

interface DataSet {
  readonly name: DataSetName;
  /** When the data set was loaded. The dates of the sample data are relative to this. */
  readonly loadedAt: Date;
}

/** All data of the backend. It exists only in memory, and `reset` replaces all of it. */
export class State {
  private loaded: DataSet = { name: 'sample', loadedAt: new Date() };
  private clockAheadMs = 0;
  private fixedTime: number | undefined;

  get dataSet(): DataSet {
    return this.loaded;
  }

  reset(name: DataSetName, now = Date.now()): void {
    this.setClock(now);
    this.loaded = { name, loadedAt: new Date(now) };
  }

  /** The time, which tests can move. Only sessions and signed URLs use the real clock. */
  now(): number {
    return this.fixedTime ?? Date.now() + this.clockAheadMs;
  }

  /** Moves the clock to a time, from which it keeps running. */
  setClock(time: number): void {
    this.clockAheadMs = time - Date.now();
  }

  /** Runs `work` with the clock stopped at an earlier time, such as when a deadline passed. */
  asOf<T>(time: number, work: () => T): T {
    const before = this.fixedTime;
    this.fixedTime = time;
    try {
      return work();
    } finally {
      this.fixedTime = before;
    }
  }
}

/**
 * Declares the records of one subject. `sample` creates them at the first access, and may read
 * other subjects. A reset replaces the records, so call the returned function in every request
 * instead of storing its result.
 */
export function records<T>(sample: (state: State) => T): (state: State) => T {
  const made = new WeakMap<DataSet, { value: T }>();
  return (state) => {
    let entry = made.get(state.dataSet);
    if (!entry) {
      entry = { value: sample(state) };
      made.set(state.dataSet, entry);
    }
    return entry.value;
  };
}
