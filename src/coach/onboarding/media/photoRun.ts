/*
 * Uploads a batch of photos and attaches each to its slot on the profile. Two workers draw from
 * one queue; each photo is prepared, checked for size, uploaded and attached in turn, and the
 * first failing stage decides its outcome. One failed outcome does not stop the others. Progress
 * is kept as one share per photo and reported as their average, together with the number of
 * finished photos.
 */
import { photoPicker } from '@/platform/media/photoPicker';
import type { PickedPhoto } from '@/platform/media/photoPickerContract';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';

import { UPLOAD_CANCELLED, uploadCoachAsset } from '../coachAssetApi';
import { prepareImageFile } from '../imageFiles';
import { attachCoachMedia } from './mediaApi';

export type PhotoKind = 'avatar' | 'gallery';

const PHOTO_UPLOAD_CONCURRENCY = 2;

export interface RunProgress {
  kind: PhotoKind;
  /** The progress of all uploads together, between 0 and 1. It never decreases. */
  share: number;
  /**
   * Counts failed and cancelled photos too, so it reaches `count` at the end of a run.
   */
  finished: number;
  count: number;
}

interface RunItem {
  photo: PickedPhoto;
  slot: number;
}

interface Run {
  kind: PhotoKind;
  items: readonly RunItem[];
  /**
   * Without a value, or with 0, the size is not checked here.
   */
  maxBytes: number | undefined;
  /** Stops the remaining uploads. */
  signal: AbortSignal;
  onProgress: (progress: RunProgress) => void;
}

type Outcome = Awaited<ReturnType<typeof attachCoachMedia>> | { ok: false; error: string };

async function publishPhoto(
  { kind, maxBytes, signal }: Run,
  { photo, slot }: RunItem,
  label: string,
  onShare: (share: number) => void,
): Promise<Outcome> {
  // After an abort the workers still go through the queue, but each waiting photo ends here at
  // once and gets its own outcome.
  if (signal.aborted) return { ok: false, error: UPLOAD_CANCELLED };
  const prepared = await prepareImageFile(photo, label);
  if (!prepared.ok) return prepared;
  const { uri, fileName, mimeType, byteSize } = prepared.data;
  // The limit applies to the prepared file, since that is the one uploaded, so the check cannot
  // come before the preparation.
  if (maxBytes && byteSize > maxBytes) return { ok: false, error: 'ASSET_TOO_LARGE' };
  const request = { uri, fileName, mimeType, byteSize, assetType: kind };
  const upload = await uploadCoachAsset(request, onShare, signal);
  if (!upload.ok) return upload;
  const attached = await attachCoachMedia(upload.data.id, slot);
  if (attached.ok) trackMobileEvent('coach_asset_upload', { asset_type: kind, success: true });
  return attached;
}

/**
 * Uploads photos and adds them to the profile, two at a time. Returns the results in the order of
 * the photos.
 */
export async function runPhotoUploads(run: Run): Promise<Outcome[]> {
  const { kind, items, onProgress } = run;
  const shares = items.map(() => 0);
  const outcomes: Outcome[] = [];
  let finished = 0;
  // A share never falls back and never exceeds 1, even if an upload reports such values. Four
  // photos at 1, 0.5, 0 and 0 give 1.5 / 4 = 0.375. `items` must not be empty, because 0 / 0 would
  // report NaN; `upload` in photoUploads.ts returns early in that case.
  const report = (index: number, share: number) => {
    shares[index] = Math.max(shares[index] ?? 0, Math.min(1, share));
    const sum = shares.reduce((total, part) => total + part, 0);
    onProgress({ kind, share: sum / items.length, finished, count: items.length });
  };

  // The workers share one iterator, so that each photo is uploaded only once.
  const waiting = items.entries();
  async function work() {
    for (const [index, item] of waiting) {
      const label = `${kind}-${index + 1}`;
      // Written by index, not pushed, because the second photo may finish before the first.
      outcomes[index] = await publishPhoto(run, item, label, (share) => report(index, share));
      // The picked file is given up whatever the outcome was, so a retry needs a new pick.
      await photoPicker.discard(item.photo);
      finished += 1;
      // Comes after the increase of `finished`, so that the report includes this photo. A failed
      // photo also counts as a full share, which lets the progress reach 1.
      report(index, 1);
    }
  }
  // Announces the run before the first upload has progress to report.
  report(0, 0);
  await Promise.all(Array.from({ length: PHOTO_UPLOAD_CONCURRENCY }, work));
  return outcomes;
}
