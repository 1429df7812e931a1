/*
 * Holds the picked certificates and runs at most one upload at a time for each of them, publishing
 * the changes through an observable list. An entry comes in through put or restore, upload moves
 * it to uploading and then to uploaded, failed or waiting_network, and drop takes it out. The list
 * is replaced and never edited in place, so a loop over an earlier list is not disturbed by
 * updates. The running map belongs to the same entries by id: an id stays in it from the start of
 * an upload until its result is handled or cancel removes it.
 */
import { photoPicker } from '@/platform/media/photoPicker';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';
import { ObservableState } from '@/runtime/ObservableState';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';

import { uploadCoachAsset } from '../coachAssetApi';
import { coachUploadErrorMessage } from '../coachUploadErrorMessage';
import type { UiServices } from '../useUiServices';
import { failedWith, INTERRUPTED, type PendingCertificateUpload as Entry } from './pendingUpload';

/**
 * Only an explicit false counts as offline, so with any other value of online an upload is tried.
 */
const isOffline = () => mobileNetworkRuntime.snapshot().online === false;

/** The picked certificates and their uploads. */
export class CertificateQueue {
  readonly state = new ObservableState<{ entries: readonly Entry[] }>({ entries: [] });
  /**
   * Abort handles of the uploads in progress, keyed by entry id. An id in here is what stops a
   * second upload of the same entry.
   */
  private readonly running = new Map<string, AbortController>();

  constructor(
    private readonly ui: UiServices,
    /** Undefined until the application has loaded. */
    readonly maxBytes: () => number | undefined,
    private readonly onUploaded: (assetId: string) => void,
  ) {}

  all(): readonly Entry[] {
    return this.state.read().entries;
  }

  isUploading(): boolean {
    return this.running.size > 0;
  }

  /** Adds an entry, or replaces the one with the same id. */
  put(entry: Entry): void {
    const replaced = this.all().find(({ id }) => id === entry.id);
    if (!replaced) return this.state.change({ entries: [...this.all(), entry] });
    // With an unchanged uri the new entry still points to the old file, so discarding it would
    // take away the photo that is to be uploaded.
    if (replaced.uri !== entry.uri) void photoPicker.discard(replaced);
    this.state.change({ entries: this.all().map((other) => (other === replaced ? entry : other)) });
  }

  /** Removes entries, cancels their uploads, and deletes their photos. */
  drop(isDropped: (entry: Entry) => boolean): void {
    for (const entry of this.all().filter(isDropped)) {
      this.cancel(entry.id);
      void photoPicker.discard(entry);
    }
    this.state.change({ entries: this.all().filter((entry) => !isDropped(entry)) });
  }

  /**
   * Restores the entries of an earlier visit. Interrupted uploads are marked as failed, so that the
   * user can retry them.
   */
  restore(stored: readonly Entry[], certificateIds: readonly string[]): void {
    // A selected entry has no upload running after a restore, so it is treated like one that was
    // cut off. Entries with waiting_network keep their status and are picked up by resumeWaiting.
    const wasInterrupted = ({ status }: Entry) => status === 'uploading' || status === 'selected';
    this.state.change({
      entries: stored.map((entry) =>
        wasInterrupted(entry) ? { ...entry, ...INTERRUPTED } : entry,
      ),
    });
    this.drop(
      ({ status, serverAssetId = '' }) =>
        status === 'uploaded' && !certificateIds.includes(serverAssetId),
    );
  }

  /** Empties the queue and deletes the photos of the given entries. */
  discardAll(stored: readonly Entry[]): void {
    stored.forEach((entry) => void photoPicker.discard(entry));
    this.state.change({ entries: [] });
  }

  async upload(id: string): Promise<void> {
    const entry = this.all().find((candidate) => candidate.id === id);
    if (!entry || this.running.has(id)) return;
    if (isOffline()) return this.fail(id, 'NETWORK_OFFLINE');
    const handle = new AbortController();
    const { signal } = handle;
    this.running.set(id, handle);
    this.update(id, { status: 'uploading', progress: 0, failure: undefined, errorCode: undefined });
    const onProgress = (progress: number) => !signal.aborted && this.update(id, { progress });
    const result = await uploadCoachAsset(entry, onProgress, signal);
    // A cancelled upload must not touch anything from here on. cancel has already removed its
    // handle, and a newer upload of the same id may have stored its own, which the delete below
    // would remove.
    if (signal.aborted) return;
    trackMobileEvent('coach_asset_upload', { asset_type: 'certificate', success: result.ok });
    if (result.ok) this.onUploaded(result.data.id);
    this.running.delete(id);
    if (!result.ok) return this.fail(id, result.error);
    this.update(id, { status: 'uploaded', progress: 1, serverAssetId: result.data.id });
  }

  resumeWaiting(): void {
    if (isOffline()) return;
    for (const { id, status } of this.all()) if (status === 'waiting_network') void this.upload(id);
  }

  interrupt(): void {
    for (const id of [...this.running.keys()]) {
      this.cancel(id);
      this.update(id, { ...INTERRUPTED, progress: 0 });
    }
  }

  /** If the device is offline, the upload waits for the network instead of reporting a failure. */
  private fail(id: string, errorCode: string): void {
    const failed = failedWith(errorCode);
    // NETWORK_OFFLINE, for example, is classified as network, so while the device is offline the
    // entry waits silently. After a timeout with the device online, the entry becomes failed and
    // the user sees an error.
    if (failed.failure === 'network' && isOffline()) {
      return this.update(id, { ...failed, status: 'waiting_network' });
    }
    this.update(id, failed);
    this.ui.show(coachUploadErrorMessage(errorCode, this.ui.t, this.maxBytes()), 'error');
  }

  private cancel(id: string): void {
    this.running.get(id)?.abort();
    this.running.delete(id);
  }

  private update(id: string, changes: Partial<Entry>): void {
    this.state.change({
      entries: this.all().map((entry) => (entry.id === id ? { ...entry, ...changes } : entry)),
    });
  }
}
