import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import type { ImagePickerAsset } from 'expo-image-picker';

import { files } from '../files/files';
import type { PhotoRequest, PickedPhoto } from './photoPickerContract';

const withExtension = (name: string, extension: string) =>
  `${name.replace(/\.[^.]*$/, '')}.${extension}`;

/**
 * Re-encodes a picked photo without its metadata, because the picker's copy still contains, for
 * example, the location. All formats but PNG become JPEG, which every server accepts.
 */
export async function plainPhoto(
  { uri, fileName, mimeType, assetId }: ImagePickerAsset,
  { quality, base64 = false }: PhotoRequest,
): Promise<PickedPhoto> {
  const isPng = mimeType === 'image/png' && !base64;
  const source = ImageManipulator.manipulate(uri);
  const picture = await source.renderAsync();
  const format = isPng ? SaveFormat.PNG : SaveFormat.JPEG;
  const saved = await picture.saveAsync({ compress: quality, format, base64 });
  // Frees the memory of all pixels at once instead of waiting for the garbage collector.
  source.release();
  picture.release();
  return {
    uri: saved.uri,
    fileName: fileName ? withExtension(fileName, isPng ? 'png' : 'jpg') : undefined,
    fileSize: (await files.info(saved.uri))?.size,
    mimeType: isPng ? 'image/png' : 'image/jpeg',
    width: saved.width,
    height: saved.height,
    assetId: assetId ?? undefined,
    base64: saved.base64,
  };
}
