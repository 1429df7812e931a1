import { files } from '@/platform/files/files';
import type { PickedPhoto } from '@/platform/media/photoPickerContract';

/** A picked photo as a file that can be uploaded. */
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

/** Makes a part of a file's name from an id that others chose. */
export const safeNamePart = (id: string) => id.replace(/[^\w-]/g, '-').slice(0, 48);

export const uniqueSuffix = () => `${Date.now()}-${Math.random().toString(16).slice(2)}`;

/** The name is for a photo that has none. */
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
