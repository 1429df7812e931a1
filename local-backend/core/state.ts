/**
 * `empty` holds the sample accounts and nothing that they did: the app as new users see it. `crowd`
 * has 5,000 coaches, for measuring, and in `busy` the sample accounts have years behind them too.
 */
export const DATA_SETS = ['sample', 'empty', 'crowd', 'busy'] as const;
export type DataSetName = (typeof DATA_SETS)[number];

interface DataSet {
  readonly name: DataSetName;
  /** Sample dates count from this moment. */
  readonly madeAt: Date;
}

/** All that the backend knows. It lives in memory, and a reset makes every record anew. */
export class State {
  #dataSet: DataSet = { name: 'sample', madeAt: new Date() };
  #clockAheadMs = 0;
  #heldTime: number | undefined;

  get dataSet(): DataSet {
    return this.#dataSet;
  }

  reset(name: DataSetName, now = Date.now()): void {
    this.setClock(now);
    this.#dataSet = { name, madeAt: new Date(now) };
  }

  /** The time of all business rules. Sign-ins, codes and signed addresses keep the real one. */
  now(): number {
    return this.#heldTime ?? Date.now() + this.#clockAheadMs;
  }

  /** The clock runs on from there. */
  setClock(time: number): void {
    this.#clockAheadMs = time - Date.now();
  }

  /** Does something as of an earlier moment: what fell due then, or a sample's past. */
  asOf<T>(time: number, work: () => T): T {
    const before = this.#heldTime;
    this.#heldTime = time;
    try {
      return work();
    } finally {
      this.#heldTime = before;
    }
  }
}

/**
 * Declares the records of one subject. They are made by `sample` when somebody asks for them first,
 * which may read other subjects; ask anew in every call, because a reset replaces them.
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
