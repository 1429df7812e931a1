import { envelopeOf, type RestoreIdentity } from './restoreEnvelope';
import {
  clearNavigationRestore,
  isNavigationPersistenceLeaseActive,
  deactivateNavigationPersistenceScope,
  activateNavigationPersistenceScope,
  writeNavigationRestore,
} from './restoreRecord';

const NAVIGATION_RESTORE_THROTTLE_MS = 600;

export interface NavigationStateWriter {
  /** Stores the page of the state, after a short delay without a newer state. */
  schedule: (state: unknown) => void;
  /** Writes the pending page at once, and retries one that could not be stored. */
  flush: () => Promise<void>;
  cancel: () => void;
}

/**
 * Stores the user's current page, for one navigation container. It stops when another writer is
 * created or the record is cleared. A state without a page to restore clears the record.
 */
export function createNavigationStateWriter(identity: RestoreIdentity): NavigationStateWriter {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let pending: string | null = null;
  let writing: Promise<void> | undefined;

  function drop(): void {
    clearTimeout(timer);
    pending = null;
  }

  const lease = activateNavigationPersistenceScope(drop);

  async function writePending(): Promise<void> {
    while (pending !== null) {
      const text = pending;
      const outcome = await writeNavigationRestore(lease, text);
      if (pending !== text) continue;
      if (outcome !== 'failed') pending = null;
      return;
    }
  }

  function flush(): Promise<void> {
    clearTimeout(timer);
    writing ??= writePending().finally(() => {
      writing = undefined;
    });
    return writing;
  }

  return {
    schedule(state) {
      if (!isNavigationPersistenceLeaseActive(lease)) return;
      const envelope = envelopeOf(state, identity, Date.now());
      if (envelope === undefined) {
        void clearNavigationRestore();
        return;
      }
      drop();
      pending = envelope;
      timer = setTimeout(() => void flush(), NAVIGATION_RESTORE_THROTTLE_MS);
    },
    flush,
    cancel() {
      drop();
      deactivateNavigationPersistenceScope(lease);
    },
  };
}
