import { ObservableState } from '@/runtime/ObservableState';

import { type WizardFacts, wizardFacts } from './wizardFacts';
import type { WizardState } from './wizardState';

export type BookingWizardModel = WizardState & WizardFacts;

/** The choices of a booking, with the values that follow from them. */
export class WizardStore {
  private readonly state: ObservableState<BookingWizardModel>;

  constructor(initial: WizardState) {
    this.state = new ObservableState({ ...initial, ...wizardFacts(initial, Date.now()) });
  }

  read(): BookingWizardModel {
    return this.state.read();
  }

  /** Applies the changes and recomputes the derived values for the current time. */
  change(changes: Partial<WizardState>): void {
    const facts = wizardFacts({ ...this.read(), ...changes }, Date.now());
    this.state.change({ ...changes, ...facts });
  }

  readonly subscribe = (listener: () => void): (() => void) => this.state.subscribe(listener);
}

/**
 * Runs the work now, and again whenever its key changes. The signal of a run aborts when the next
 * one starts or when the returned function is called; errors after that are ignored.
 */
export function followKey(
  store: WizardStore,
  keyOf: (model: BookingWizardModel) => string,
  work: (signal: AbortSignal) => Promise<void>,
): () => void {
  let current: { key: string; run: AbortController } | undefined;
  function follow() {
    const key = keyOf(store.read());
    if (key === current?.key) return;
    current?.run.abort();
    const run = new AbortController();
    current = { key, run };
    work(run.signal).catch((error: unknown) => {
      if (!run.signal.aborted) throw error;
    });
  }
  const unsubscribe = store.subscribe(follow);
  follow();
  return () => {
    unsubscribe();
    current?.run.abort();
  };
}

/** Returns the entries with one added, limited to the newest ones. */
export function withEntry<Value>(
  entries: ReadonlyMap<string, Value>,
  [key, value]: [string, Value],
  limit: number,
): ReadonlyMap<string, Value> {
  return new Map([...new Map(entries).set(key, value)].slice(-limit));
}
