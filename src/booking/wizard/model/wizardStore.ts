import { heldState } from '@/runtime/heldState';

import { type WizardFacts, wizardFacts } from './wizardFacts';
import type { WizardState } from './wizardState';

export type BookingWizardModel = WizardState & WizardFacts;

export interface WizardStore {
  read: () => BookingWizardModel;
  /** Works the facts out anew, by the device's present time. */
  change: (changes: Partial<WizardState>) => void;
  subscribe: (listener: () => void) => () => void;
}

export function wizardStore(initial: WizardState): WizardStore {
  const held = heldState({ ...initial, ...wizardFacts(initial, Date.now()) });
  return {
    ...held,
    change: (changes) =>
      held.change({ ...changes, ...wizardFacts({ ...held.read(), ...changes }, Date.now()) }),
  };
}

/**
 * Does the work now, and again whenever its key changes. A run's signal aborts when the next one
 * begins or the returned function is called; a wait that fails through it ends the run quietly.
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

/** The entries with one more, of which only the newest so many are kept. */
export function withEntry<Value>(
  entries: ReadonlyMap<string, Value>,
  [key, value]: [string, Value],
  limit: number,
): ReadonlyMap<string, Value> {
  return new Map([...new Map(entries).set(key, value)].slice(-limit));
}
