import { files } from '@/platform/files/files';
import type { PickedPhoto } from '@/platform/media/photoPickerContract';

/** A picked photo as a file that can be uploaded. */
export interface ImageFile {
  uri: string;
  fileName: string;
  mimeType: string;
  byteSize: number;
  /** The app wrote the file, and removes it when it has served. */
  temporaryFile: boolean;
}

export type Prepared<File> =
  | { readonly ok: true; readonly data: File }
  | {
      readonly ok: false;
      readonly error: 'LOCAL_FILE_MISSING' | 'ASSET_TYPE_INVALID' | 'UPLOAD_FAILED';
    };

interface ImageUse {
  mimeType: string;
  /** The types that go up as they are. */
  accepted: readonly string[];
  /** Without an extension, for a photo that has no name. */
  name: string;
  /** What the name of a temporary file begins with. */
  temporaryName: string;
}

export const TYPES_BY_EXTENSION: ReadonlyMap<string, string> = new Map([
  ['jpg', 'image/jpeg'],
  ['jpeg', 'image/jpeg'],
  ['png', 'image/png'],
  ['heic', 'image/heic'],
  ['heif', 'image/heif'],
]);

/** The type that the picker tells, else the one that the name suggests, else the empty text. */
export function imageMimeType(photo: PickedPhoto, typesByExtension = TYPES_BY_EXTENSION): string {
  const told = photo.mimeType?.trim().toLowerCase();
  if (told) return told === 'image/jpg' ? 'image/jpeg' : told;
  const extension = /\.([a-z0-9]+)$/.exec(photo.fileName?.trim().toLowerCase() ?? '')?.[1];
  return typesByExtension.get(extension ?? '') ?? '';
}

/** Makes a part of a file's name from an id that others chose. */
export const safeNamePart = (id: string) => id.replace(/[^\w-]/g, '-').slice(0, 48);

export const uniqueSuffix = () => `${Date.now()}-${Math.random().toString(16).slice(2)}`;

/** Takes a photo of an accepted type where it lies, and writes any other out as JPEG. */
export async function prepareImageFile(
  photo: PickedPhoto,
  { mimeType, accepted, name, temporaryName }: ImageUse,
): Promise<Prepared<ImageFile>> {
  if (accepted.includes(mimeType)) {
    const info = await files.info(photo.uri).catch(() => null);
    if (!info) return { ok: false, error: 'LOCAL_FILE_MISSING' };
    const extension = mimeType === 'image/jpeg' ? 'jpg' : mimeType.replace('image/', '');
    const fileName = photo.fileName || `${name}.${extension}`;
    const byteSize = Math.max(1, info.size);
    return {
      ok: true,
      data: { uri: photo.uri, fileName, mimeType, byteSize, temporaryFile: false },
    };
  }
  if (!photo.base64 || !mimeType.startsWith('image/')) {
    return { ok: false, error: 'ASSET_TYPE_INVALID' };
  }
  if (!files.cacheFolder) return { ok: false, error: 'UPLOAD_FAILED' };
  // Whatever the photo's own type, the picker's Base64 data is a JPEG.
  const uri = `${files.cacheFolder}${temporaryName}-${uniqueSuffix()}.jpg`;
  const info = await files
    .writeBase64(uri, photo.base64)
    .then(() => files.info(uri))
    .catch(() => null);
  if (!info) return { ok: false, error: 'UPLOAD_FAILED' };
  const fileName = `${(photo.fileName || name).replace(/\.[^.]*$/, '')}.jpg`;
  const byteSize = Math.max(1, info.size);
  return {
    ok: true,
    data: { uri, fileName, mimeType: 'image/jpeg', byteSize, temporaryFile: true },
  };
}

/** A photo that was used where it lies is the user's, and stays. Never fails. */
export async function removeTemporaryImage(
  file: Pick<ImageFile, 'uri' | 'temporaryFile'> | undefined,
): Promise<void> {
  if (file?.temporaryFile) await files.remove(file.uri).catch(() => undefined);
}
