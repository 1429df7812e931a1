/*
 * Keeps the list of picked certificates and drives their uploads. The functions share two things
 * through the closure: the observable entries and a map with the abort handles of running uploads.
 * A caller puts an entry first and then uploads it by id, and upload writes status and progress
 * back through update. An upload that fails for lack of a network is parked as waiting_network
 * until resumeWaiting is called, while drop and interrupt stop running uploads through cancel.
 */
import { photoPicker } from '@/platform/media/photoPicker';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';
import { ObservableState } from '@/runtime/ObservableState';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';

import { coachUploadErrorMessage } from '../coachUploadErrorMessage';
import { uploadCoachAsset } from '../uploadCoachAsset';
import type { UiServices } from '../useUiServices';
import { failedWith, INTERRUPTED, type PendingCertificateUpload as Entry } from './pendingUpload';

interface QueueDeps {
  ui: UiServices;
  maxBytes: () => number | undefined;
  onUploaded: (assetId: string) => void;
}

export type CertificateQueue = ReturnType<typeof certificateQueue>;

const isOffline = () => mobileNetworkRuntime.snapshot().online === false;

/** The picked certificates and their uploads. */
export function certificateQueue({ ui, maxBytes, onUploaded }: QueueDeps) {
  const state = new ObservableState<{ entries: readonly Entry[] }>({ entries: [] });
  const all = () => state.read().entries;
  const running = new Map<string, AbortController>();

  // An id that is no longer listed matches nothing, so a late change cannot bring back a dropped
  // entry.
  function update(id: string, changes: Partial<Entry>) {
    state.change({
      entries: all().map((entry) => (entry.id === id ? { ...entry, ...changes } : entry)),
    });
  }

  // Both steps are needed: the abort makes the pending upload return without recording a result,
  // and removing the id allows a new upload of the same entry at once.
  function cancel(id: string) {
    running.get(id)?.abort();
    running.delete(id);
  }

  async function upload(id: string) {
    const entry = all().find((candidate) => candidate.id === id);
    if (!entry || running.has(id)) return;
    if (isOffline()) {
      // failedWith brings its own status of failed, so waiting_network has to come after it to
      // win.
      return update(id, { ...failedWith('NETWORK_OFFLINE'), status: 'waiting_network' });
    }
    const handle = new AbortController();
    const { signal } = handle;
    // Stored before the first wait, so a second call for the same id already finds it and returns.
    running.set(id, handle);
    update(id, { status: 'uploading', progress: 0, failure: undefined, errorCode: undefined });
    const onProgress = (progress: number) => !signal.aborted && update(id, { progress });
    const result = await uploadCoachAsset(entry, onProgress, signal);
    if (signal.aborted) return;
    running.delete(id);
    trackMobileEvent('coach_asset_upload', { asset_type: 'certificate', success: result.ok });
    if (result.ok) {
      // Recorded before onUploaded runs, so a callback that reads the queue finds the entry as
      // uploaded, with its server id.
      update(id, { status: 'uploaded', progress: 1, serverAssetId: result.data.id });
      return onUploaded(result.data.id);
    }
    const failed = failedWith(result.error);
    // Being offline now is what separates waiting from failing. A timeout with the device online
    // is also of the network kind, but it is reported and left for the user to retry.
    if (failed.failure === 'network' && isOffline()) {
      return update(id, { ...failed, status: 'waiting_network' });
    }
    update(id, failed);
    ui.show(coachUploadErrorMessage(result.error, ui.t, maxBytes()), 'error');
  }

  /** Removes entries, cancels their uploads, and deletes their photos. */
  function drop(isDropped: (entry: Entry) => boolean) {
    for (const entry of all().filter(isDropped)) {
      cancel(entry.id);
      void photoPicker.discard(entry);
    }
    state.change({ entries: all().filter((entry) => !isDropped(entry)) });
  }

  return {
    state,
    all,
    upload,
    drop,

    /** Adds an entry, or replaces the one with the same id. */
    put(entry: Entry) {
      const replaced = all().find(({ id }) => id === entry.id);
      if (!replaced) return state.change({ entries: [...all(), entry] });
      if (replaced.uri !== entry.uri) void photoPicker.discard(replaced);
      // Swapping the object within the list keeps the entry at its position.
      state.change({ entries: all().map((other) => (other === replaced ? entry : other)) });
    },

    /**
     * Restores the entries of an earlier visit. Interrupted uploads are marked as failed, so that
     * the user can retry them.
     */
    restore(stored: readonly Entry[], certificateIds: readonly string[]) {
      const wasInterrupted = ({ status }: Entry) => status === 'uploading' || status === 'selected';
      state.change({
        entries: stored.map((entry) =>
          wasInterrupted(entry) ? { ...entry, ...INTERRUPTED } : entry,
        ),
      });
      // Runs after the stored list is in place, because drop works on the current entries. If
      // certificateIds holds a and b, an uploaded entry for c is removed along with its photo.
      drop(
        ({ status, serverAssetId = '' }) =>
          status === 'uploaded' && !certificateIds.includes(serverAssetId),
      );
    },

    /** Empties the queue and deletes the photos of the given entries. */
    discardAll(stored: readonly Entry[]) {
      stored.forEach((entry) => void photoPicker.discard(entry));
      state.change({ entries: [] });
    },

    resumeWaiting() {
      if (isOffline()) return;
      // The loop walks the list as it was at the start. Each upload replaces the list in the
      // state, which does not affect the loop.
      for (const { id, status } of all()) if (status === 'waiting_network') void upload(id);
    },

    interrupt() {
      // Loops over a copy of the ids, since cancel removes them from the map.
      for (const id of [...running.keys()]) {
        cancel(id);
        update(id, { ...INTERRUPTED, progress: 0 });
      }
    },
  };
}
