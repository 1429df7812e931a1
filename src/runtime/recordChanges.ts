import { tellListeners } from './network/tellListeners';

/** Records that one screen changes and others show. */
export type ChangedRecords =
  'orders' | 'savedCoaches' | 'account' | 'coach' | 'coachPrices' | 'coachTimes' | 'coachEarnings';

const revisions = new Map<ChangedRecords, number>();
const listeners = new Map<ChangedRecords, Set<() => void>>();

/** How the client of a record tells all screens that show it about a change. */
export const recordChanges = {
  /** Call it after every write that was sent, also when its response was lost or a refusal. */
  tell(records: ChangedRecords): void {
    revisions.set(records, recordChanges.revision(records) + 1);
    tellListeners(listeners.get(records) ?? [], undefined);
  },

  /** Rises with every change. */
  revision: (records: ChangedRecords): number => revisions.get(records) ?? 0,

  subscribe(records: ChangedRecords, listener: () => void): () => void {
    const subscribed = listeners.get(records) ?? new Set();
    listeners.set(records, subscribed.add(listener));
    return () => {
      subscribed.delete(listener);
    };
  },
};
