/**
 * A photo from the user's library, as a JPEG or PNG file that belongs to the app and must be
 * discarded after use. Properties that the device does not report are missing.
 */
export interface PickedPhoto {
  /** Can be shown, and passed to `files.info` and `files.upload`. */
  uri: string;
  fileName?: string | undefined;
  /** In bytes. */
  fileSize?: number | undefined;
  /** In a browser this may be another type, if the browser cannot decode the file. */
  mimeType?: string | undefined;
  width?: number | undefined;
  height?: number | undefined;
  /** The photo's id in the library. */
  assetId?: string | undefined;
  /** The bytes of a JPEG. */
  base64?: string | undefined;
}

export interface PhotoRequest {
  /** From 0 for the smallest file to 1 for the best quality. */
  quality: number;
  /**
   * The maximum number of photos, 1 by default. They are returned in the order in which they were
   * picked.
   */
  limit?: number | undefined;
  /** Lets the user crop one photo to a square, shown through a mask of this shape. */
  crop?: 'rectangle' | 'oval' | undefined;
  /** Also returns each photo's bytes as `base64`. */
  base64?: boolean | undefined;
  /** Downloads photos that are stored only in the cloud. */
  compatible?: boolean | undefined;
}

/** Thrown by `pick` if the picker did not open. */
export class PickerNotOpened extends Error {
  /** `isLasting` if it will not open before the app is started again. */
  constructor(readonly isLasting: boolean) {
    super('The photo picker did not open.');
  }
}

/** The user's photo library. All results arrive when the app is in the foreground again. */
export interface PhotoPicker {
  /**
   * Returns an empty list if the user cancels; rejects if the picker fails. Never settles if the
   * system destroys the app's window behind the picker: the photos are then lost.
   */
  pick: (request: PhotoRequest) => Promise<PickedPhoto[]>;
  /** Deletes a photo that is no longer needed; never rejects. */
  discard: (photo: Pick<PickedPhoto, 'uri'>) => Promise<void>;
  /**
   * Returns all photos that have not been discarded, including those of earlier runs of the app;
   * never rejects.
   */
  left: () => Promise<Pick<PickedPhoto, 'uri'>[]>;
}
