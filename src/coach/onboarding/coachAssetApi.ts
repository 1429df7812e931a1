import { textOf } from '@/domain/fields';
import { files } from '@/platform/files/files';
import type { ApiFailure, ApiResult } from '@/runtime/network/apiClient';
import { waitForForeground } from '@/runtime/network/foregroundWait';

import { COACH_API, writeCoachRecord } from '../callCoachApi';
import type { CoachAssetType } from '../launchLimits';

/** The whole record is sent to the server, including any additional fields. */
interface CoachAssetUploadRequest {
  uri: string;
  fileName: string;
  mimeType: string;
  /** A value of 1 or less means that the size is unknown. */
  byteSize: number;
  assetType: CoachAssetType;
}

type UploadResult = ApiResult<{ id: string; path: string }>;

export const COACH_ASSETS = `${COACH_API}/onboarding/assets`;
export const UPLOAD_CANCELLED = 'UPLOAD_CANCELLED';

const failure = (error: string, status = 0): ApiFailure => ({ ok: false, error, status });

/** Requests an upload URL, uploads the file, and confirms the upload. Never rejects. */
export async function uploadCoachAsset(
  request: CoachAssetUploadRequest,
  onProgress: (share: number) => void = () => undefined,
  signal: AbortSignal = new AbortController().signal,
): Promise<UploadResult> {
  const byteSize = await sizeOf(request);
  // The picker can return a photo while the app still counts as being in the background. Requests
  // that start then are aborted when the app returns to the foreground.
  await waitForForeground(signal).catch(() => undefined);
  if (signal.aborted) return failure(UPLOAD_CANCELLED);

  const presigned = await writeCoachRecord(
    ({ id, signedUrl }) => ({ id: textOf(id), signedUrl: textOf(signedUrl) }),
    `${COACH_ASSETS}/presign`,
    { method: 'POST', body: { ...request, byteSize }, signal },
  );
  if (!presigned.ok) return presigned;
  if (signal.aborted) return failure(UPLOAD_CANCELLED);

  const refusal = await putFile(request, presigned.data.signedUrl, onProgress, signal);
  if (signal.aborted) return failure(UPLOAD_CANCELLED);
  if (refusal) return refusal;

  const accepted = await writeCoachRecord(
    ({ id, path }) => ({ id: textOf(id) || presigned.data.id, path: textOf(path) }),
    `${COACH_ASSETS}/${encodeURIComponent(presigned.data.id)}`,
    { method: 'POST', body: {}, signal },
  );
  if (signal.aborted) return failure(UPLOAD_CANCELLED);
  if (accepted.ok) onProgress(1);
  return accepted;
}

async function sizeOf({ uri, byteSize }: CoachAssetUploadRequest): Promise<number> {
  if (byteSize > 1) return byteSize;
  const info = await files.info(uri).catch(() => null);
  return info?.size ?? byteSize;
}

async function putFile(
  { uri, mimeType }: CoachAssetUploadRequest,
  url: string,
  onProgress: (share: number) => void,
  signal: AbortSignal,
): Promise<ApiFailure | undefined> {
  try {
    const headers = { 'Content-Type': mimeType, 'x-upsert': 'false' };
    const status = await files.upload({ uri, url, headers, onProgress, signal });
    return status >= 200 && status <= 299 ? undefined : failure(`UPLOAD_HTTP_${status}`, status);
  } catch {
    // The error does not tell whether the file is missing or the connection failed, but only a
    // failed connection is worth a retry.
    const isGone = (await files.info(uri).catch(() => undefined)) === null;
    return failure(isGone ? 'LOCAL_FILE_MISSING' : 'UPLOAD_HTTP_0');
  }
}
