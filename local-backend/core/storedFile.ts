export interface StoredFile {
  type: string;
  bytes: Uint8Array<ArrayBuffer>;
}

/**
 * The host in the URLs of uploaded pictures and videos. The app accepts them only from an https
 * address without a port, which a backend on localhost cannot have.
 */
export const MEDIA_ORIGIN = 'https://tarnova.example';

export const PHOTO_TYPES = ['image/jpeg', 'image/png', 'image/webp'];
