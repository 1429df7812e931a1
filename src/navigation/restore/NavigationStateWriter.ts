import { envelopeOf, type RestoreIdentity } from './restoreEnvelope';
import {
  clearNavigationRestore,
  isNavigationPersistenceLeaseActive,
  deactivateNavigationPersistenceScope,
  activateNavigationPersistenceScope,
  writeNavigationRestore,
} from './restoreRecord';

const NAVIGATION_RESTORE_THROTTLE_MS = 600;

/**
 * Stores the user's current page, for one navigation container. It stops when another writer is
 * created or the record is cleared. A state without a page to restore clears the record.
 */
export class NavigationStateWriter {
  private timer: ReturnType<typeof setTimeout> | undefined;
  private pending: string | null = null;
  private writing: Promise<void> | undefined;
  private readonly lease = activateNavigationPersistenceScope(() => this.drop());

  constructor(private readonly identity: RestoreIdentity) {}

  /** Stores the page of the state, after a short delay without a newer state. */
  schedule(state: unknown): void {
    if (!isNavigationPersistenceLeaseActive(this.lease)) return;
    const envelope = envelopeOf(state, this.identity, Date.now());
    if (envelope === undefined) {
      void clearNavigationRestore();
      return;
    }
    this.drop();
    this.pending = envelope;
    this.timer = setTimeout(() => void this.flush(), NAVIGATION_RESTORE_THROTTLE_MS);
  }

  /** Writes the pending page at once, and retries one that could not be stored. */
  flush(): Promise<void> {
    clearTimeout(this.timer);
    this.writing ??= this.writePending().finally(() => {
      this.writing = undefined;
    });
    return this.writing;
  }

  cancel(): void {
    this.drop();
    deactivateNavigationPersistenceScope(this.lease);
  }

  private drop(): void {
    clearTimeout(this.timer);
    this.pending = null;
  }

  private async writePending(): Promise<void> {
    while (this.pending !== null) {
      const text = this.pending;
      const outcome = await writeNavigationRestore(this.lease, text);
      if (this.pending !== text) continue;
      if (outcome !== 'failed') this.pending = null;
      return;
    }
  }
}

export function createNavigationStateWriter(identity: RestoreIdentity): NavigationStateWriter {
  return new NavigationStateWriter(identity);
}
