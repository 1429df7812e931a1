/*
 * Leads a photo from the picker to the profile. `pickMedia` asks for access, opens the picker and
 * hands the photos to `upload`; `takeInterruptedPick` feeds photos of an interrupted pick into the
 * same path. `upload` reloads the record, assigns free slots, runs the batch, reloads again and
 * tells the user the result. The `state` holds the progress of the current run and is undefined
 * when there is none.
 */
import { fill } from '@/i18n/fill';
import { textForCount } from '@/i18n/singular';
import { photoPicker } from '@/platform/media/photoPicker';
import type { PickedPhoto } from '@/platform/media/photoPickerContract';
import { signedInUserSignal } from '@/runtime/network/requestOwnership';
import { ObservableState } from '@/runtime/ObservableState';

import { coachUploadErrorMessage } from '../coachUploadErrorMessage';
import type { StudioRecord } from '../studio/studioRecord';
import type { UiServices } from '../useUiServices';
import { freeSlots } from './mediaItems';
import { type PhotoKind, type RunProgress, runPhotoUploads } from './photoRun';

/**
 * The same text must be used for picking and for fetching an interrupted pick, since it is how the
 * two find each other.
 */
const purposeOf = (kind: PhotoKind) => `coach-${kind}`;

/**
 * Picks and uploads an avatar or lesson photos. Uploads continue after the screen closes, but stop
 * when the user signs out.
 */
export function photoUploads(ui: UiServices, stored: StudioRecord) {
  const { t, show } = ui;
  const state = new ObservableState<{ run: RunProgress | undefined }>({ run: undefined });
  // Reads the stored media anew on each call, so the answer changes after a reload. An avatar has
  // the fixed slot 1.
  const slotsFor = (kind: PhotoKind) => (kind === 'avatar' ? [1] : freeSlots(stored.media()));
  const signal = signedInUserSignal();
  // Covers the time in the picker, when `state.run` is not set yet. Without it, a second tap could
  // open another picker.
  let picking = false;

  function successText(kind: PhotoKind, count: number) {
    if (kind === 'avatar') return t('coachLaunch.mediaSubmitted');
    const text = fill(t('coachLaunch.photosUploaded'), { count });
    return textForCount(ui.locale(), count, text, '1 photo uploaded.');
  }

  async function upload(kind: PhotoKind, photos: readonly PickedPhoto[]) {
    if (photos.length === 0) return;
    // Reload first: a slot that was filled on another device would otherwise be overwritten.
    await stored.load();
    // Pairs photos with free slots in order and leaves out what does not fit: three photos and the
    // free slots 3 and 5 give two items, and the third photo is not uploaded.
    const items = slotsFor(kind).flatMap((slot, index) => {
      const photo = photos[index];
      return photo ? { photo, slot } : [];
    });
    if (items.length === 0) return show(t('coachLaunch.galleryLimitReached'), 'error');
    const maxBytes = stored.state.read().data?.limits.uploads[kind].maxBytes;
    // Read after the reload and before the run, so that a different URL afterwards points to this
    // upload.
    const avatarBefore = stored.profile()?.avatarUrl;
    const outcomes = await runPhotoUploads({
      kind,
      items,
      maxBytes,
      signal,
      onProgress: (run) => state.change({ run }),
    });
    // After a sign-out nothing more is loaded or shown, since the results belong to the previous
    // user.
    if (signal.aborted) return;
    // `isPublic` below relies on this reload: it compares the new record with the slots and the
    // avatar from before the run.
    await stored.load();
    state.change({ run: undefined });

    // If only the last response was lost, the photo is already on the profile and counts as
    // uploaded.
    const isPublic = (slot: number) =>
      kind === 'avatar'
        ? stored.profile()?.avatarUrl !== avatarBefore
        : !slotsFor(kind).includes(slot);
    const errors = outcomes.flatMap((outcome, index) =>
      outcome.ok || isPublic(items[index]?.slot ?? 0) ? [] : outcome.error,
    );
    // With three items and one error, the count is 2 and both messages are shown, success first.
    // With no success at all, only the last error is explained.
    const count = items.length - errors.length;
    if (count === 0) return show(coachUploadErrorMessage(errors.at(-1), t, maxBytes), 'error');
    show(successText(kind, count), 'success');
    if (errors.length > 0) show(t('coachLaunch.somePhotosFailed'), 'error');
  }

  async function pick(kind: PhotoKind): Promise<PickedPhoto[]> {
    const limit = slotsFor(kind).length;
    // The limit is tested first, so that a user with a full gallery is not asked for access in
    // vain.
    if (limit === 0 || !(await photoPicker.requestAccess())) {
      show(
        t(limit === 0 ? 'coachLaunch.galleryLimitReached' : 'coachLaunch.permissionDenied'),
        'error',
      );
      return [];
    }
    const options =
      kind === 'avatar' ? ({ quality: 0.55, crop: 'oval' } as const) : { quality: 0.5 };
    // A failing picker gives an empty list like a refused access does, and `upload` then returns
    // without doing anything. This also lets `pickMedia` reset `picking`.
    return photoPicker.pick({ ...options, limit, purpose: purposeOf(kind) }).catch(() => {
      show(t('coachLaunch.assetOperationFailed'), 'error');
      return [];
    });
  }

  return {
    state,

    async pickMedia(kind: PhotoKind) {
      if (picking || state.read().run) return;
      picking = true;
      const photos = await pick(kind);
      picking = false;
      await upload(kind, photos);
    },

    async takeInterruptedPick() {
      // One kind after the other: the gallery photos are fetched only after the avatar upload has
      // ended, so the two runs do not overwrite each other's progress.
      for (const kind of ['avatar', 'gallery'] as const) {
        await upload(kind, await photoPicker.takeInterrupted(purposeOf(kind)));
      }
    },
  };
}
