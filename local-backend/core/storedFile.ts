export interface StoredFile {
  type: string;
  bytes: Uint8Array<ArrayBuffer>;
}

/**
 * The host that uploaded pictures and videos are said to come from. The app only takes them from an
 * https address without a port, which a backend on plain localhost cannot be.
 */
export const MEDIA_ORIGIN = 'https://tarnova.example';

export const PHOTO_TYPES = ['image/jpeg', 'image/png', 'image/webp'];
