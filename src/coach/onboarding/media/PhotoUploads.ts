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

const purposeOf = (kind: PhotoKind) => `coach-${kind}`;

/**
 * Picks and uploads an avatar or lesson photos. Uploads continue after the screen closes, but stop
 * when the user signs out.
 */
export class PhotoUploads {
  readonly state = new ObservableState<{ run: RunProgress | undefined }>({ run: undefined });
  private readonly signal = signedInUserSignal();
  private picking = false;

  constructor(
    private readonly ui: UiServices,
    private readonly stored: StudioRecord,
  ) {}

  async pickMedia(kind: PhotoKind): Promise<void> {
    if (this.picking || this.state.read().run) return;
    this.picking = true;
    const photos = await this.pick(kind);
    this.picking = false;
    await this.upload(kind, photos);
  }

  async takeInterruptedPick(): Promise<void> {
    for (const kind of ['avatar', 'gallery'] as const) {
      await this.upload(kind, await photoPicker.takeInterrupted(purposeOf(kind)));
    }
  }

  private async pick(kind: PhotoKind): Promise<PickedPhoto[]> {
    const { t, show } = this.ui;
    const limit = this.slotsFor(kind).length;
    if (limit === 0 || !(await photoPicker.requestAccess())) {
      const reason = limit === 0 ? 'galleryLimitReached' : 'permissionDenied';
      show(t(`coachLaunch.${reason}`), 'error');
      return [];
    }
    const options =
      kind === 'avatar' ? ({ quality: 0.55, crop: 'oval' } as const) : { quality: 0.5 };
    return photoPicker.pick({ ...options, limit, purpose: purposeOf(kind) }).catch(() => {
      show(t('coachLaunch.assetOperationFailed'), 'error');
      return [];
    });
  }

  private async upload(kind: PhotoKind, photos: readonly PickedPhoto[]): Promise<void> {
    const { stored, signal } = this;
    const { t, show } = this.ui;
    if (photos.length === 0) return;
    // Reload first: a slot that was filled on another device would otherwise be overwritten.
    await stored.load();
    const items = this.slotsFor(kind).flatMap((slot, index) => {
      const photo = photos[index];
      return photo ? { photo, slot } : [];
    });
    if (items.length === 0) return show(t('coachLaunch.galleryLimitReached'), 'error');
    const maxBytes = stored.state.read().data?.limits.uploads[kind].maxBytes;
    const avatarBefore = stored.profile()?.avatarUrl;
    const outcomes = await runPhotoUploads({
      kind,
      items,
      maxBytes,
      signal,
      onProgress: (run) => this.state.change({ run }),
    });
    if (signal.aborted) return;
    await stored.load();
    this.state.change({ run: undefined });

    // If only the last response was lost, the photo is already on the profile and counts as
    // uploaded.
    const isPublic = (slot: number) =>
      kind === 'avatar'
        ? stored.profile()?.avatarUrl !== avatarBefore
        : !this.slotsFor(kind).includes(slot);
    const errors = outcomes.flatMap((outcome, index) =>
      outcome.ok || isPublic(items[index]?.slot ?? 0) ? [] : outcome.error,
    );
    const count = items.length - errors.length;
    if (count === 0) return show(coachUploadErrorMessage(errors.at(-1), t, maxBytes), 'error');
    show(this.successText(kind, count), 'success');
    if (errors.length > 0) show(t('coachLaunch.somePhotosFailed'), 'error');
  }

  private slotsFor(kind: PhotoKind): readonly number[] {
    return kind === 'avatar' ? [1] : freeSlots(this.stored.media());
  }

  private successText(kind: PhotoKind, count: number): string {
    const { t, locale } = this.ui;
    if (kind === 'avatar') return t('coachLaunch.mediaSubmitted');
    return textForCount(t, locale(), 'coachLaunch.photosUploaded', { count });
  }
}
