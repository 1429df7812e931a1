import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import type { ImagePickerAsset } from 'expo-image-picker';

import { files } from '../files/files';
import type { PhotoRequest, PickedPhoto } from './photoPickerContract';

const withExtension = (name: string, extension: string) =>
  `${name.replace(/\.[^.]*$/, '')}.${extension}`;

/**
 * Writes a picked photo anew, with nothing but the picture: the picker's own copy also carries what
 * the camera noted, such as the place. All but PNG become JPEG, which every server takes.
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
  // Else these hold all of the picture's pixels until the engine next tidies up.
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
