import { randomUUID } from 'node:crypto';

import type { Files, StoredFile } from '../hosted/files';

export const PUBLIC_MEDIA_PATH = '/api/public/media/';

export const publicMediaFile = (name: string) => `public-media/${name}`;

/** Lets everybody see a file, under an address that never shows another one. */
export function publish(files: Files, folder: string, file: StoredFile): string {
  const version = randomUUID();
  const name = `${folder}/${version}`;
  files.put(publicMediaFile(name), file);
  return `${PUBLIC_MEDIA_PATH}${name}?v=${version}`;
}
