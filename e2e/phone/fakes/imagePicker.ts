import type { Device } from '../device/Device';
import { CACHE_FOLDER } from './fileSystem';
import { metadataIn, pictureFile, pictureIn } from './pictureFile';

interface Options {
  allowsMultipleSelection?: boolean;
  allowsEditing?: boolean;
  selectionLimit?: number;
  quality?: number;
  base64?: boolean;
}

interface LibraryPhoto {
  fileName: string;
  mimeType?: string;
}

const FOLDER = `${CACHE_FOLDER}ImagePicker/`;
/** The location that cameras store in a photo's metadata. */
export const PLACE = 'GPS 42.8048 N 140.6874 E';
const CANCELED = { canceled: true, assets: null };

/** The system's photo picker. It covers the app until the test calls `pick`. */
export function imagePicker(device: Device) {
  /** The options of each call, in order. */
  const opened: Options[] = [];
  let close: ((photos: LibraryPhoto[]) => void) | undefined;
  let copies = 0;

  function copyTo(bytes: Buffer, mimeType: string): string {
    const [extension] = /png|gif|bmp|webp/.exec(mimeType) ?? ['jpeg'];
    const uri = `${FOLDER}${(copies += 1)}.${extension}`;
    device.writeFile(uri, bytes);
    return uri;
  }

  /**
   * Below full quality, Android compresses the copy as PNG or JPEG and copies the metadata. The result
   * still names the original's type and size.
   */
  function copyOf(photo: LibraryPhoto, { quality = 0.2, allowsEditing, base64 }: Options) {
    const { fileName, mimeType = 'image/jpeg' } = photo;
    const original = pictureFile(mimeType, fileName, PLACE);
    const copiedType = mimeType === 'image/png' ? mimeType : 'image/jpeg';
    const picture = pictureIn(original);
    const copy = quality === 1 ? original : pictureFile(copiedType, picture, metadataIn(original));
    // The crop screen leaves its own file behind.
    if (allowsEditing) copyTo(copy, mimeType);
    return {
      uri: copyTo(copy, mimeType),
      type: 'image',
      fileName,
      mimeType,
      fileSize: original.length,
      width: 1200,
      height: 900,
      assetId: null,
      base64: base64 ? pictureFile('image/jpeg', picture).toString('base64') : null,
    };
  }

  device.expoModule('ExponentImagePicker', () => {
    let isPickerOpen = false;
    return {
      async launchImageLibraryAsync(options: Options) {
        if (isPickerOpen) return CANCELED;
        isPickerOpen = true;
        opened.push(options);
        const { windowNumber } = device;
        const photos = await device.cover(
          () => new Promise<LibraryPhoto[]>((resolve) => (close = resolve)),
        );
        // Android delivers the result to the window that opened the picker. If that is gone, the
        // promise never settles, and the library takes the picker for open until the process ends.
        if (!device.hasWindow || device.windowNumber !== windowNumber) {
          return new Promise(() => undefined);
        }
        isPickerOpen = false;
        const limit = options.allowsMultipleSelection ? options.selectionLimit || Infinity : 1;
        const assets = photos.slice(0, limit).map((photo) => copyOf(photo, options));
        return assets.length > 0 ? { canceled: false, assets } : CANCELED;
      },
    };
  });

  return {
    opened,
    isOpen: () => close !== undefined,
    /** Closes the picker with these photos. Without photos, the user cancels. */
    pick(...photos: LibraryPhoto[]) {
      if (!close) throw new Error('The photo picker is not open.');
      close(photos);
      close = undefined;
    },
  };
}
