import { notifyListeners } from './network/notifyListeners';

/** Records that are changed on one screen and shown on others. */
export type ChangedRecords =
  'orders' | 'savedCoaches' | 'account' | 'coach' | 'coachPrices' | 'coachTimes' | 'coachEarnings';

const revisions = new Map<ChangedRecords, number>();
const listeners = new Map<ChangedRecords, Set<() => void>>();

/** Lets the client that changes a record notify all screens that show it. */
export const recordChanges = {
  /** Call it after every write that was sent, even if the response was lost or an error. */
  notify(records: ChangedRecords): void {
    revisions.set(records, recordChanges.revision(records) + 1);
    notifyListeners(listeners.get(records) ?? [], undefined);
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
