import type { Device } from '../device/Device';
import { CACHE_FOLDER } from './fileSystem';

interface Options {
  allowsMultipleSelection?: boolean;
  selectionLimit?: number;
  base64?: boolean;
}

interface LibraryPhoto {
  fileName: string;
  mimeType?: string;
  bytes?: Buffer;
}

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

  function copyOf(photo: LibraryPhoto, { base64 }: Options) {
    const { fileName, mimeType = 'image/jpeg', bytes = Buffer.from(fileName) } = photo;
    const uri = `${CACHE_FOLDER}picked-${(copies += 1)}.${mimeType.replace('image/', '')}`;
    device.writeFile(uri, bytes);
    const facts = { fileName, mimeType, fileSize: bytes.length, width: 1200, height: 900 };
    return {
      ...facts,
      uri,
      type: 'image',
      assetId: null,
      base64: base64 ? bytes.toString('base64') : null,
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
