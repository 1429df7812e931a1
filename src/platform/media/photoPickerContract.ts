/** A photo from the user's library. What the device does not say of it is missing. */
export interface PickedPhoto {
  /** Can be shown, and given to `files.info` and `files.upload`. */
  uri: string;
  fileName?: string | undefined;
  /** In bytes. */
  fileSize?: number | undefined;
  mimeType?: string | undefined;
  width?: number | undefined;
  height?: number | undefined;
  /** The library's own id of the photo. */
  assetId?: string | undefined;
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
  /** Fetches a photo that is kept in the cloud, and converts one of a rare format. */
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
}
