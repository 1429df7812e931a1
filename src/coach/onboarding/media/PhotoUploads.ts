/*
 * Takes photos from the picker to the server and reports the outcome. `pickMedia` picks, then
 * `upload` reloads the profile, assigns each photo a slot, runs the uploads, and reloads again to
 * see which photos arrived. The progress and the slots in use belong to the module, not to an
 * instance, so a newly opened page sees uploads that an earlier one started. The signal of the
 * signed-in user is checked after each wait in `upload`, so nothing more is shown once the user
 * has signed out.
 */
import { pickFailureText } from '@/i18n/pickFailureText';
import { textForCount } from '@/i18n/textForCount';
import { photoPicker } from '@/platform/media/photoPicker';
import type { PickedPhoto } from '@/platform/media/photoPickerContract';
import { signedInUserSignal } from '@/runtime/network/requestOwnership';
import { ObservableState } from '@/runtime/ObservableState';

import { coachUploadErrorMessage } from '../coachUploadErrorMessage';
import type { StudioRecord } from '../studio/StudioRecord';
import type { UiServices } from '../useUiServices';
import { freeSlots } from './mediaItems';
import { type PhotoKind, type RunProgress, runPhotoUploads } from './photoRun';

/** The slots of lesson photos that are still uploading, even if their screen has closed. */
const uploadingSlots = new Set<number>();
/** The progress of the running uploads, which each new page shows. */
const progress = new ObservableState<{ run: RunProgress | undefined }>({ run: undefined });

/**
 * Picks and uploads an avatar or lesson photos. Uploads continue after the screen closes, but stop
 * when the user signs out.
 */
export class PhotoUploads {
  readonly state = progress;
  private readonly signal = signedInUserSignal();
  private picking = false;

  constructor(
    private readonly ui: UiServices,
    private readonly stored: StudioRecord,
  ) {}

  async pickMedia(kind: PhotoKind): Promise<void> {
    // `picking` covers the time in which the picker is open, and `run` an upload started by any
    // page. Between them, during the reload, another pick can start; `uploadingSlots` keeps the
    // two apart.
    if (this.picking || this.state.read().run) return;
    this.picking = true;
    const photos = await this.pick(kind);
    this.picking = false;
    await this.upload(kind, photos);
  }

  private async pick(kind: PhotoKind): Promise<PickedPhoto[]> {
    const { t, show } = this.ui;
    const limit = this.slotsFor(kind).length;
    if (limit === 0) {
      show(t('coachLaunch.galleryLimitReached'), 'error');
      return [];
    }
    const options =
      kind === 'avatar' ? ({ quality: 0.55, crop: 'oval' } as const) : { quality: 0.5 };
    // A failed pick shows its message here and becomes an empty list, which `upload` ignores.
    return photoPicker.pick({ ...options, limit }).catch((thrown: unknown) => {
      show(pickFailureText(t, thrown, t('coachLaunch.assetOperationFailed')), 'error');
      return [];
    });
  }

  private async upload(kind: PhotoKind, photos: readonly PickedPhoto[]): Promise<void> {
    const { stored, signal } = this;
    const { t, show } = this.ui;
    const refuse = (text: string) => {
      photos.forEach((photo) => void photoPicker.discard(photo));
      show(text, 'error');
    };
    if (photos.length === 0) return;
    // Reload first: a slot that was filled on another device would otherwise be overwritten.
    const failure = await stored.load();
    if (signal.aborted) return;
    // An avatar goes on after a failed reload, because it does not need a free slot.
    if (failure && kind === 'gallery') return refuse(coachUploadErrorMessage(failure, t));
    // Slots are assigned in order: with 2, 4 and 5 free, two photos get 2 and 4. There must be no
    // wait between this and adding to `uploadingSlots`, or another upload could take the same
    // slots.
    const items = this.slotsFor(kind).flatMap((slot, index) => {
      const photo = photos[index];
      return photo ? { photo, slot } : [];
    });
    if (items.length === 0) return refuse(t('coachLaunch.galleryLimitReached'));
    const maxBytes = stored.state.read().data?.limits.uploads[kind].maxBytes;
    const avatarBefore = stored.profile()?.avatarUrl;
    const slots = kind === 'gallery' ? items.map(({ slot }) => slot) : [];
    slots.forEach((slot) => uploadingSlots.add(slot));
    signal.addEventListener('abort', () => this.state.change({ run: undefined }), { once: true });
    const outcomes = await runPhotoUploads({
      kind,
      items,
      maxBytes,
      signal,
      // Progress that arrives after signing out is dropped, as it would bring back the run that
      // the listener above has cleared.
      onProgress: (run) => signal.aborted || this.state.change({ run }),
    });
    if (!signal.aborted) await stored.load();
    // Released after the reload, because until then the stored media could still list these slots
    // as free.
    slots.forEach((slot) => uploadingSlots.delete(slot));
    if (signal.aborted) return;
    this.state.change({ run: undefined });

    // If only the last response was lost, the photo is already on the profile and counts as
    // uploaded.
    const isPublic = (slot: number) =>
      kind === 'avatar'
        ? stored.profile()?.avatarUrl !== avatarBefore
        : !freeSlots(stored.media()).includes(slot);
    // A failed upload counts as an error just if its photo is not on the profile either. With
    // three photos, one lost response and one real failure, `count` is 2 and both messages below
    // are shown.
    const errors = outcomes.flatMap((outcome, index) =>
      outcome.ok || isPublic(items[index]?.slot ?? 0) ? [] : outcome.error,
    );
    const count = items.length - errors.length;
    if (count === 0) return show(coachUploadErrorMessage(errors.at(-1), t, maxBytes), 'error');
    show(this.successText(kind, count), 'success');
    if (errors.length > 0) show(t('coachLaunch.somePhotosFailed'), 'error');
  }

  private slotsFor(kind: PhotoKind): readonly number[] {
    // An avatar has a single place, which a new one replaces, so it is never full.
    if (kind === 'avatar') return [1];
    return freeSlots(this.stored.media()).filter((slot) => !uploadingSlots.has(slot));
  }

  private successText(kind: PhotoKind, count: number): string {
    const { t, locale } = this.ui;
    if (kind === 'avatar') return t('coachLaunch.mediaSubmitted');
    return textForCount(t, locale(), 'coachLaunch.photosUploaded', { count });
  }
}
