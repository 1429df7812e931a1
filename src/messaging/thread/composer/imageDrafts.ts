import { files } from '@/platform/files/files';
import type { PickedPhoto } from '@/platform/media/photoPickerContract';

import { finalizeImage, presignImage, uploadSignedImage } from '../../messagesApi';
import type { MessageThreadConfig, UploadedAttachment } from '../../messageTypes';

/** A photo that the user has picked for the next message. */
export interface ImageDraft {
  uri: string;
  fileName: string;
  /** 0 if the picker did not report it. */
  fileSize: number;
  mimeType: string;
  status: 'selected' | 'uploading' | 'failed';
  /** Set after the upload, which can only be used in the thread that it was made for. */
  uploaded?: { threadId: string; attachment: UploadedAttachment } | undefined;
}

export type PhotoProblem = 'tooLarge' | 'typeNotAllowed';

export const imageDraftOf = ({ uri, fileName, fileSize, mimeType }: PickedPhoto): ImageDraft => ({
  uri,
  fileName: fileName || `image-${Date.now()}.jpg`,
  fileSize: fileSize ?? 0,
  mimeType: mimeType || 'image/jpeg',
  status: 'selected',
});

export function problemOf(
  draft: ImageDraft,
  config: MessageThreadConfig,
): PhotoProblem | undefined {
  if (!config.allowedImageMimeTypes.includes(draft.mimeType)) return 'typeNotAllowed';
  return draft.fileSize > config.maxImageBytes ? 'tooLarge' : undefined;
}

async function readLocalAssetSize(uri: string): Promise<number> {
  if (!/^(file|content|ph):/i.test(uri)) return 0;
  return (await files.info(uri).catch(() => null))?.size ?? 0;
}

type Upload = { ok: true; data: UploadedAttachment } | { ok: false; stage: string; error: string };

export async function uploadImageDraft(
  threadId: string,
  draft: ImageDraft,
  signal: AbortSignal,
): Promise<Upload> {
  const { uri, fileName, mimeType } = draft;
  const fileSize = draft.fileSize || (await readLocalAssetSize(uri));
  const presigned = await presignImage(threadId, { fileName, fileSize, mimeType });
  if (!presigned.ok) return { ...presigned, stage: 'presign_failed' };
  const uploaded = await uploadSignedImage(presigned.data.signedUrl, uri, mimeType, signal);
  if (!uploaded.ok) return { ...uploaded, stage: 'upload_failed' };
  const finalized = await finalizeImage(threadId, presigned.data.uploadId);
  return finalized.ok ? finalized : { ...finalized, stage: 'finalize_failed' };
}
