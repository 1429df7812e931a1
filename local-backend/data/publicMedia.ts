/**
 * Defines the URL prefix for public media and the matching file path.
 */
export const PUBLIC_MEDIA_PATH = '/api/public/media/';

export const publicMediaFile = (name: string) => `public-media/${name}`;
