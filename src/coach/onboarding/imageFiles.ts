import { files } from '@/platform/files/files';
import type { PickedPhoto } from '@/platform/media/photoPickerContract';

/** A picked photo, ready to be uploaded. */
export interface ImageFile {
  uri: string;
  fileName: string;
  mimeType: string;
  byteSize: number;
}

export type Prepared<File> =
  | { readonly ok: true; readonly data: File }
  | { readonly ok: false; readonly error: 'LOCAL_FILE_MISSING' | 'ASSET_TYPE_INVALID' };

const ACCEPTED_TYPES = ['image/jpeg', 'image/png'];

/** Makes an id from the server safe for use in a file name. */
export const safeNamePart = (id: string) => id.replace(/[^\w-]/g, '-').slice(0, 48);

export const uniqueSuffix = () => `${Date.now()}-${Math.random().toString(16).slice(2)}`;

/** `name` is used if the photo has no file name. */
export async function prepareImageFile(
  { uri, fileName, mimeType = '' }: PickedPhoto,
  name: string,
): Promise<Prepared<ImageFile>> {
  if (!ACCEPTED_TYPES.includes(mimeType)) return { ok: false, error: 'ASSET_TYPE_INVALID' };
  const info = await files.info(uri).catch(() => null);
  if (!info) return { ok: false, error: 'LOCAL_FILE_MISSING' };
  const byteSize = Math.max(1, info.size);
  return { ok: true, data: { uri, fileName: fileName || `${name}.jpg`, mimeType, byteSize } };
}
