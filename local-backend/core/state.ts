/**
 * `empty` holds the sample accounts and nothing that they did: the app as new users see it. `crowd`
 * has 5,000 coaches, for measuring.
 */
export const DATA_SETS = ['sample', 'empty', 'crowd'] as const;
export type DataSetName = (typeof DATA_SETS)[number];

interface DataSet {
  readonly name: DataSetName;
  /** Sample dates count from this moment. */
  readonly madeAt: Date;
}

/** All that the backend knows. It lives in memory, and a reset makes every record anew. */
export class State {
  #dataSet: DataSet = { name: 'sample', madeAt: new Date() };

  get dataSet(): DataSet {
    return this.#dataSet;
  }

  reset(name: DataSetName): void {
    this.#dataSet = { name, madeAt: new Date() };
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
