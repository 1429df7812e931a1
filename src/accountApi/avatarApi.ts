import { textOf } from '@/domain/fields';
import { files } from '@/platform/files/files';
import { getSupabase } from '@/runtime/backend/supabaseClient';
import { signedInUserSignal } from '@/runtime/network/requestOwnership';

import { callAccountRecord } from './callAccountApi';

/** A picture as the photo picker returns it. */
export interface AvatarAsset {
  uri: string;
  base64?: string | null | undefined;
  fileName?: string | null | undefined;
  mimeType?: string | null | undefined;
}

type AvatarUploadResult =
  | { readonly ok: true; readonly publicUrl: string }
  | { readonly ok: false; readonly error: string };

interface AvatarFile {
  uri: string;
  fileName: string;
  mimeType: string;
  byteSize: number;
}

const PATH = '/api/mobile/account/avatar';
const MAX_BYTES = 10_485_760;
/** Larger pictures are uploaded as a file instead of as Base64 text in the request. */
const MAX_INLINE_BYTES = 2_097_152;
const MIME_TYPES = ['image/jpeg', 'image/png', 'image/webp'];

/**
 * Uploads a picture for use as the avatar. It becomes the user's avatar when the profile is saved.
 */
export async function uploadAccountAvatar(asset: AvatarAsset): Promise<AvatarUploadResult> {
  const userSignal = signedInUserSignal();
  try {
    const { data } = await getSupabase().auth.getUser();
    if (!data.user || userSignal.aborted) return { ok: false, error: 'unauthorized' };
    const base64 = asset.base64?.trim();
    const publicUrl = await (base64 ? publishBase64(base64) : publishPicked(asset));
    return { ok: true, publicUrl };
  } catch (error) {
    return { ok: false, error: error instanceof Error ? error.message : 'AVATAR_UPLOAD_FAILED' };
  }
}

async function publishBase64(base64: string): Promise<string> {
  const byteSize = checkSize(decodedSize(base64));
  if (byteSize <= MAX_INLINE_BYTES) {
    const response = await post(PATH, { base64 });
    if (response.ok) return publishedUrl(response.data);
    if (response.status !== 413) throw new Error(response.error);
  }
  const folder = files.cacheFolder ?? files.documentFolder;
  if (!folder) throw new Error('AVATAR_CACHE_UNAVAILABLE');
  const random = Math.random().toString(36).slice(2);
  const uri = `${folder}account-avatar-${Date.now()}-${random}.jpg`;
  try {
    await files.writeBase64(uri, base64);
    return await publishFile({ uri, fileName: 'avatar.jpg', mimeType: 'image/jpeg', byteSize });
  } finally {
    await files.remove(uri).catch(() => undefined);
  }
}

async function publishPicked({ uri, fileName, mimeType }: AvatarAsset): Promise<string> {
  const info = await files.info(uri);
  if (!info) throw new Error('AVATAR_FILE_MISSING');
  return publishFile({
    uri,
    fileName: (fileName ?? 'avatar').slice(0, 100),
    mimeType: (mimeType ?? '').toLowerCase(),
    byteSize: checkSize(info.size),
  });
}

async function publishFile({ uri, ...file }: AvatarFile): Promise<string> {
  if (!MIME_TYPES.includes(file.mimeType)) throw new Error('AVATAR_UNSUPPORTED_CONTENT');
  const place = await post(`${PATH}/presign`, file);
  if (!place.ok) throw new Error(place.error);
  const status = await files
    .upload({
      uri,
      url: textOf(place.data.signedUrl),
      headers: { 'Content-Type': file.mimeType, 'x-upsert': 'false' },
      signal: signedInUserSignal(),
    })
    .catch(() => 0);
  if (status < 200 || status > 299) throw new Error(`AVATAR_UPLOAD_HTTP_${status}`);
  const id = encodeURIComponent(textOf(place.data.id));
  const response = await post(`${PATH}/${id}`, {}, 90_000);
  if (!response.ok) throw new Error(response.error);
  return publishedUrl(response.data);
}

function post(path: string, body: object, deadlineMs = 60_000) {
  const policy = { totalDeadlineMs: deadlineMs, foregroundRequired: true };
  return callAccountRecord((data) => data, path, { method: 'POST', body, policy });
}

function publishedUrl({ publicUrl }: Readonly<Record<string, unknown>>): string {
  if (!textOf(publicUrl)) throw new Error('AVATAR_PUBLICATION_EMPTY');
  return textOf(publicUrl);
}

function decodedSize(base64: string): number {
  if (base64.length % 4 !== 0) return 0;
  const padding = Number(base64.endsWith('=')) + Number(base64.endsWith('=='));
  return (base64.length / 4) * 3 - padding;
}

function checkSize(byteSize: number): number {
  if (byteSize <= 0) throw new Error('AVATAR_FILE_INVALID');
  if (byteSize > MAX_BYTES) throw new Error('AVATAR_TOO_LARGE');
  return byteSize;
}
