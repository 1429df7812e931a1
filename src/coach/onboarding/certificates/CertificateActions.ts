import { pickFailureText } from '@/i18n/pickFailureText';
import { photoPicker } from '@/platform/media/photoPicker';
import type { PickedPhoto } from '@/platform/media/photoPickerContract';
import { ObservableState } from '@/runtime/ObservableState';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';

import { certificateIds } from '../application/coachDraft';
import type { VersionedDraft } from '../application/VersionedDraft';
import { coachUploadErrorMessage } from '../coachUploadErrorMessage';
import { uniqueSuffix } from '../imageFiles';
import type { UiServices } from '../useUiServices';
import {
  certificateAssetFingerprint,
  prepareCertificateAsset,
  unpreparedCertificateAsset,
} from './certificateAssetPrep';
import { certificateFailureCanRetry, FAILURE_TEXTS } from './certificateFailure';
import type { CertificateQueue } from './CertificateQueue';
import { failedWith, findDuplicateCertificateUpload } from './pendingUpload';

/** The actions for adding, retrying and deleting certificates. */
export class CertificateActions {
  readonly state = new ObservableState<{ picking: boolean; deleting: readonly string[] }>({
    picking: false,
    deleting: [],
  });

  constructor(
    private readonly ui: UiServices,
    private readonly queue: CertificateQueue,
    private readonly draft: VersionedDraft,
    private readonly onRefused: (code: string) => void,
  ) {}

  async pickCertificate(replacedId?: string): Promise<void> {
    const { t, show } = this.ui;
    if (this.state.read().picking) return;
    this.state.change({ picking: true });
    try {
      const [photo] = await photoPicker.pick({ quality: 0.9, compatible: true });
      if (photo) await this.add(photo, replacedId);
    } catch (thrown) {
      show(pickFailureText(t, thrown, t('coachLaunch.certificateLocalFileMissing')), 'error');
    } finally {
      this.state.change({ picking: false });
    }
  }

  retry(id: string): Promise<void> {
    return this.queue.upload(id);
  }

  removePendingCertificate(id: string): void {
    const status = this.queue.all().find((entry) => entry.id === id)?.status ?? 'missing';
    this.queue.drop((entry) => entry.id === id);
    trackMobileEvent('coach_certificate_local_remove', { status });
  }

  readonly clearFailedCertificates = (): void => {
    const before = this.queue.all().length;
    this.queue.drop(({ status }) => status === 'failed');
    trackMobileEvent('coach_certificate_failed_clear', {
      count: before - this.queue.all().length,
    });
  };

  async deleteUploadedCertificate(assetId: string, index: number): Promise<void> {
    const { t, ask, show } = this.ui;
    const confirmed = await ask({
      title: t('coachLaunch.deleteCertificateTitle'),
      message: t('coachLaunch.deleteCertificateBody'),
      cancelLabel: t('common.cancel'),
      actions: [{ label: t('coachLaunch.deleteCertificate'), value: 'yes', style: 'destructive' }],
    });
    if (!confirmed) return;
    this.state.change({ deleting: [...this.state.read().deleting, assetId] });
    const result = await this.draft.deleteCertificate(assetId);
    this.state.change({ deleting: this.state.read().deleting.filter((id) => id !== assetId) });
    if (!result.ok) return this.onRefused(result.error);
    this.queue.drop(({ serverAssetId }) => serverAssetId === assetId);
    trackMobileEvent('coach_certificate_delete', { index });
    const messageKey = result.data?.historicalEvidenceRetained
      ? 'coachLaunch.certificateRemovedEvidenceRetained'
      : 'coachLaunch.certificateDeleted';
    show(t(messageKey), 'success');
  }

  private async add(photo: PickedPhoto, replacedId?: string): Promise<void> {
    const { queue } = this;
    const { t, show } = this.ui;
    if (this.isAlreadyAdded(photo, replacedId)) return photoPicker.discard(photo);
    const prepared = await prepareCertificateAsset(photo);
    const entry = { id: replacedId ?? uniqueSuffix(), assetType: 'certificate' } as const;
    if (!prepared.ok) {
      const failed = failedWith(prepared.error);
      queue.put({ ...entry, ...unpreparedCertificateAsset(photo), ...failed });
      const reason = failed.failure === 'network' ? 'server' : failed.failure;
      return show(t(FAILURE_TEXTS[reason]), 'error');
    }
    if (this.isAlreadyAdded(photo, replacedId)) return photoPicker.discard(photo);
    if (prepared.data.byteSize > (queue.maxBytes() || Infinity)) {
      queue.put({ ...entry, ...prepared.data, ...failedWith('ASSET_TOO_LARGE') });
      return show(coachUploadErrorMessage('ASSET_TOO_LARGE', t, queue.maxBytes()), 'error');
    }
    queue.put({ ...entry, ...prepared.data, status: 'selected', progress: 0 });
    void queue.upload(entry.id);
  }

  /** If the user picks a photo again after its upload failed, the upload is retried. */
  private isAlreadyAdded(photo: PickedPhoto, replacedId: string | undefined): boolean {
    const fingerprint = certificateAssetFingerprint(photo);
    // An uploaded certificate may have been deleted since then, for example on another device.
    const ids = certificateIds(this.draft.state.read().draft);
    const listed = this.queue
      .all()
      .filter(({ serverAssetId }) => !serverAssetId || ids.includes(serverAssetId));
    const duplicate = findDuplicateCertificateUpload(listed, fingerprint, replacedId);
    if (!duplicate) return false;
    this.ui.show(this.ui.t('coachLaunch.certificateAlreadyAdded'), 'info');
    if (duplicate.status === 'failed' && certificateFailureCanRetry(duplicate.failure)) {
      void this.queue.upload(duplicate.id);
    }
    return true;
  }
}
