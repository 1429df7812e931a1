/*
 * Turns the user's choices into changes of the certificate queue. A picked photo goes through a
 * duplicate check, preparation and the size limit before it is queued and uploaded; if preparation
 * or the limit fails, it is still listed as failed, so that the user can replace or remove it. The
 * observable state tells whether a pick is under way and which uploaded assets are being deleted.
 * A deletion goes to the draft first, and the queue drops its entry only after the draft has
 * accepted it.
 */
import { photoPicker } from '@/platform/media/photoPicker';
import type { PickedPhoto } from '@/platform/media/photoPickerContract';
import { ObservableState } from '@/runtime/ObservableState';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';

import type { VersionedDraft } from '../application/versionedDraft';
import { coachUploadErrorMessage } from '../coachUploadErrorMessage';
import { uniqueSuffix } from '../imageFiles';
import type { UiServices } from '../useUiServices';
import {
  certificateAssetFingerprint,
  prepareCertificateAsset,
  unpreparedCertificateAsset,
} from './certificateAssetPrep';
import { certificateFailureCanRetry, FAILURE_TEXTS } from './certificateFailure';
import type { CertificateQueue } from './certificateQueue';
import { failedWith, findDuplicateCertificateUpload } from './pendingUpload';

interface ActionsDeps {
  ui: UiServices;
  maxBytes: () => number | undefined;
  queue: CertificateQueue;
  draft: VersionedDraft;
  onRefused: (code: string) => void;
}

export type CertificateActions = ReturnType<typeof certificateActions>;

const PICK = { quality: 0.9, compatible: true, purpose: 'coach-certificate' };

/** The actions for adding, retrying and deleting certificates. */
export function certificateActions({ ui, maxBytes, queue, draft, onRefused }: ActionsDeps) {
  const { t, show } = ui;
  const state = new ObservableState<{ picking: boolean; deleting: readonly string[] }>({
    picking: false,
    deleting: [],
  });

  /** If the user picks a photo again after its upload failed, the upload is retried. */
  function isAlreadyAdded(photo: PickedPhoto, replacedId: string | undefined): boolean {
    const fingerprint = certificateAssetFingerprint(photo);
    // The entry being replaced is left out of the search, so picking the same photo again for it
    // is not refused as a duplicate.
    const duplicate = findDuplicateCertificateUpload(queue.all(), fingerprint, replacedId);
    if (!duplicate) return false;
    show(t('coachLaunch.certificateAlreadyAdded'), 'info');
    if (duplicate.status === 'failed' && certificateFailureCanRetry(duplicate.failure)) {
      void queue.upload(duplicate.id);
    }
    return true;
  }

  async function add(photo: PickedPhoto, replacedId?: string) {
    if (isAlreadyAdded(photo, replacedId)) return photoPicker.discard(photo);
    const prepared = await prepareCertificateAsset(photo);
    // A reused id makes put swap the entry in place, while a new id adds one at the end.
    const entry = { id: replacedId ?? uniqueSuffix(), assetType: 'certificate' } as const;
    if (!prepared.ok) {
      const failed = failedWith(prepared.error);
      queue.put({ ...entry, ...unpreparedCertificateAsset(photo), ...failed });
      // The failure happened while preparing the photo, before its upload, so a code classified as
      // network is announced with the server text.
      return show(
        t(FAILURE_TEXTS[failed.failure === 'network' ? 'server' : failed.failure]),
        'error',
      );
    }
    // Checked again because preparation takes time, and the same photo may have been queued
    // meanwhile, for example by takeInterruptedPick, which ignores the picking flag.
    if (isAlreadyAdded(photo, replacedId)) return photoPicker.discard(photo);
    // A limit that is undefined or 0 becomes Infinity and lets every size pass. With a limit of
    // 5000000, a photo of 5000001 bytes is refused and one of exactly 5000000 goes through.
    if (prepared.data.byteSize > (maxBytes() || Infinity)) {
      queue.put({ ...entry, ...prepared.data, ...failedWith('ASSET_TOO_LARGE') });
      return show(coachUploadErrorMessage('ASSET_TOO_LARGE', t, maxBytes()), 'error');
    }
    queue.put({ ...entry, ...prepared.data, status: 'selected', progress: 0 });
    // Has to follow put, because upload looks up the entry by id and does nothing if it is not
    // listed.
    void queue.upload(entry.id);
  }

  return {
    state,

    async pickCertificate(replacedId?: string) {
      if (state.read().picking) return;
      // Set before the first wait, so a second tap returns at the check above. The finally block
      // resets it after a denied permission, an empty pick or an error as well, or no further pick
      // would be possible.
      state.change({ picking: true });
      try {
        if (!(await photoPicker.requestAccess())) {
          return show(t('coachLaunch.permissionDenied'), 'error');
        }
        const [photo] = await photoPicker.pick(PICK);
        if (photo) await add(photo, replacedId);
      } catch {
        show(t('coachLaunch.certificateLocalFileMissing'), 'error');
      } finally {
        state.change({ picking: false });
      }
    },

    async takeInterruptedPick() {
      const [photo] = await photoPicker.takeInterrupted(PICK.purpose);
      if (photo) await add(photo);
    },

    retry: (id: string) => queue.upload(id),

    removePendingCertificate(id: string) {
      // Read before the drop, which removes the entry together with its status.
      const status = queue.all().find((entry) => entry.id === id)?.status ?? 'missing';
      queue.drop((entry) => entry.id === id);
      trackMobileEvent('coach_certificate_local_remove', { status });
    },

    clearFailedCertificates() {
      const before = queue.all().length;
      queue.drop(({ status }) => status === 'failed');
      trackMobileEvent('coach_certificate_failed_clear', {
        count: before - queue.all().length,
      });
    },

    async deleteUploadedCertificate(assetId: string, index: number) {
      const confirmed = await ui.ask({
        title: t('coachLaunch.deleteCertificateTitle'),
        message: t('coachLaunch.deleteCertificateBody'),
        cancelLabel: t('common.cancel'),
        actions: [
          { label: t('coachLaunch.deleteCertificate'), value: 'yes', style: 'destructive' },
        ],
      });
      if (!confirmed) return;
      state.change({ deleting: [...state.read().deleting, assetId] });
      const result = await draft.deleteCertificate(assetId);
      // Reads the list afresh after the wait, so that other deletions started or finished in the
      // meantime are kept.
      state.change({ deleting: state.read().deleting.filter((id) => id !== assetId) });
      if (!result.ok) return onRefused(result.error);
      queue.drop(({ serverAssetId }) => serverAssetId === assetId);
      trackMobileEvent('coach_certificate_delete', { index });
      const messageKey = result.data?.historicalEvidenceRetained
        ? 'coachLaunch.certificateRemovedEvidenceRetained'
        : 'coachLaunch.certificateDeleted';
      show(t(messageKey), 'success');
    },
  };
}
