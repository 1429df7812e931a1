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
/** What a camera notes in each photo. */
export const PLACE = 'GPS 42.8048 N 140.6874 E';
const CANCELED = { canceled: true, assets: null };

/** The system's photo picker. It covers the app until the test has picked, or canceled. */
export function imagePicker(device: Device) {
  /** What it was opened with, the last time last. */
  const opened: Options[] = [];
  let close: ((photos: LibraryPhoto[]) => void) | undefined;
  let pendingResult: object | null = null;
  let hasLostWindow = false;
  let isAllowed = true;
  let copies = 0;

  function copyTo(bytes: Buffer, mimeType: string): string {
    const [extension] = /png|gif|bmp|webp/.exec(mimeType) ?? ['jpeg'];
    const uri = `${FOLDER}${(copies += 1)}.${extension}`;
    device.writeFile(uri, bytes);
    return uri;
  }

  /**
   * Below the best quality the copy is compressed, as PNG or else JPEG, and gets the original's
   * metadata. What is told of it is always the original's type and size.
   */
  function copyOf(photo: LibraryPhoto, { quality = 0.2, allowsEditing, base64 }: Options) {
    const { fileName, mimeType = 'image/jpeg' } = photo;
    const original = pictureFile(mimeType, fileName, PLACE);
    const copiedType = mimeType === 'image/png' ? mimeType : 'image/jpeg';
    const picture = pictureIn(original);
    const copy = quality === 1 ? original : pictureFile(copiedType, picture, metadataIn(original));
    // The crop screen's own file stays behind.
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

  device.expoModule('ExponentImagePicker', () => ({
    async requestMediaLibraryPermissionsAsync() {
      const status = isAllowed ? 'granted' : 'denied';
      return { status, granted: isAllowed, canAskAgain: true, expires: 'never' };
    },

    async launchImageLibraryAsync(options: Options) {
      opened.push(options);
      const photos = await device.cover(
        () => new Promise<LibraryPhoto[]>((resolve) => (close = resolve)),
      );
      const most = options.allowsMultipleSelection ? options.selectionLimit || Infinity : 1;
      const assets = photos.slice(0, most).map((photo) => copyOf(photo, options));
      const result = assets.length > 0 ? { canceled: false, assets } : CANCELED;
      if (!hasLostWindow) return result;
      // The window that asked is gone, and is never answered.
      pendingResult = result;
      return new Promise(() => undefined);
    },

    async getPendingResultAsync() {
      const result = pendingResult;
      pendingResult = null;
      return result;
    },
  }));

  return {
    opened,
    isOpen: () => close !== undefined,
    /** Closes the open picker with these photos; without any, the user has canceled. */
    pick(...photos: LibraryPhoto[]) {
      if (!close) throw new Error('The photo picker is not open.');
      hasLostWindow = !device.hasWindow;
      close(photos);
      close = undefined;
    },
    /** As on a phone older than Android 13, whose user says no. */
    refuseAccess: () => void (isAllowed = false),
  };
}
