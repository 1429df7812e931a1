import { envelopeOf, type RestoreIdentity } from './restoreEnvelope';
import {
  clearNavigationRestore,
  isNavigationRestoreLeaseActive,
  releaseNavigationRestoreLease,
  takeNavigationRestoreLease,
  writeNavigationRestore,
} from './restoreRecord';

const THROTTLE_MS = 600;

export interface NavigationStateWriter {
  /** Writes the state's page down once no newer state has come for a moment. */
  schedule: (state: unknown) => void;
  /** Writes at once what is waiting; also what could not be stored before. */
  flush: () => Promise<void>;
  cancel: () => void;
}

/**
 * Records where the user is, for one navigation container. A newer writer, and every removal of the
 * record, end it; so does a state without a page to return to, which removes the record.
 */
export function createNavigationStateWriter(identity: RestoreIdentity): NavigationStateWriter {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let waiting: string | null = null;
  let writing: Promise<void> | undefined;

  function drop(): void {
    clearTimeout(timer);
    waiting = null;
  }

  const lease = takeNavigationRestoreLease(drop);

  async function writeWaiting(): Promise<void> {
    while (waiting !== null) {
      const text = waiting;
      const outcome = await writeNavigationRestore(lease, text);
      if (waiting !== text) continue;
      if (outcome !== 'failed') waiting = null;
      return;
    }
  }

  function flush(): Promise<void> {
    clearTimeout(timer);
    writing ??= writeWaiting().finally(() => {
      writing = undefined;
    });
    return writing;
  }

  return {
    schedule(state) {
      if (!isNavigationRestoreLeaseActive(lease)) return;
      const envelope = envelopeOf(state, identity, Date.now());
      if (envelope === undefined) {
        void clearNavigationRestore();
        return;
      }
      drop();
      waiting = envelope;
      timer = setTimeout(() => void flush(), THROTTLE_MS);
    },
    flush,
    cancel() {
      drop();
      releaseNavigationRestoreLease(lease);
    },
  };
}
