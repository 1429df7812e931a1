/**
 * A photo from the user's library, as a JPEG or PNG file that the app owns and has to discard. What
 * the device does not say of it is missing.
 */
export interface PickedPhoto {
  /** Can be shown, and given to `files.info` and `files.upload`. */
  uri: string;
  fileName?: string | undefined;
  /** In bytes. */
  fileSize?: number | undefined;
  /** A browser passes on a file that it cannot draw, with whatever type that has. */
  mimeType?: string | undefined;
  width?: number | undefined;
  height?: number | undefined;
  /** The library's own id of the photo. */
  assetId?: string | undefined;
  /** The bytes of a JPEG. */
  base64?: string | undefined;
}

export interface PhotoRequest {
  /** From 0, the smallest file, to 1, the best picture. */
  quality: number;
  /** How many may be picked; one by default. They come in the order in which they were picked. */
  limit?: number | undefined;
  /** Has one photo cut to a square, shown through a mask of this shape. */
  crop?: 'rectangle' | 'oval' | undefined;
  /** Gives each photo's bytes as `base64`, too. */
  base64?: boolean | undefined;
  /** Fetches a photo that is kept in the cloud. */
  compatible?: boolean | undefined;
  /** Names what the photos are for, so that `takeInterrupted` can find them. */
  purpose?: string | undefined;
}

/** The user's photo library. Every answer comes once the app is in front again. */
export interface PhotoPicker {
  /** Gives whether the app may open the library; never fails. */
  requestAccess: () => Promise<boolean>;
  /** Gives no photo when the user cancels; fails when the picker does. */
  pick: (request: PhotoRequest) => Promise<PickedPhoto[]>;
  /**
   * The system may destroy the app's window behind the picker, and `pick` then never answers. This
   * gives those photos, once, to the screen that is made anew; never fails.
   */
  takeInterrupted: (purpose: string) => Promise<PickedPhoto[]>;
  /** Deletes a photo that has served; never fails. */
  discard: (photo: Pick<PickedPhoto, 'uri'>) => Promise<void>;
  /** All photos that nobody has discarded, also those of earlier runs of the app; never fails. */
  left: () => Promise<Pick<PickedPhoto, 'uri'>[]>;
}
