import type { PickedPhoto } from '@/platform/media/photoPickerContract';

import { type ImageFile, type Prepared, prepareImageFile } from '../imageFiles';

export interface PreparedCertificateAsset extends ImageFile {
  /** Identifies a photo, so that picking it twice can be detected. */
  fingerprint: string;
  sourceAssetId?: string | undefined;
}

export function certificateAssetFingerprint(photo: PickedPhoto): string {
  if (photo.assetId) return `asset:${photo.assetId}`;
  const measures = [photo.fileSize, photo.width, photo.height].map((n) => Math.max(0, n ?? 0));
  return ['file', photo.fileName?.trim().toLowerCase() ?? '', ...measures].join(':');
}

const originOf = (photo: PickedPhoto) => ({
  fingerprint: certificateAssetFingerprint(photo),
  sourceAssetId: photo.assetId,
});

export async function prepareCertificateAsset(
  photo: PickedPhoto,
): Promise<Prepared<PreparedCertificateAsset>> {
  const file = await prepareImageFile(photo, 'certificate');
  return file.ok ? { ok: true, data: { ...file.data, ...originOf(photo) } } : file;
}

/**
 * Returns the known details of a photo that could not be prepared, so that it can still be listed.
 */
export const unpreparedCertificateAsset = (photo: PickedPhoto): PreparedCertificateAsset => ({
  uri: photo.uri,
  fileName: photo.fileName || 'certificate',
  mimeType: photo.mimeType || 'application/octet-stream',
  byteSize: Math.max(1, photo.fileSize ?? 1),
  ...originOf(photo),
});
