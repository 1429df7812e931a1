import { randomUUID } from 'node:crypto';

import type { StoredFile } from '../core/storedFile';
import { PUBLIC_MEDIA_PATH, publicMediaFile } from '../data/publicMedia';
import type { Files } from '../hosted/files';

/** Lets everybody see a file, under an address that never shows another one. */
export function publish(files: Files, folder: string, file: StoredFile): string {
  const version = randomUUID();
  const name = `${folder}/${version}`;
  files.put(publicMediaFile(name), file);
  return `${PUBLIC_MEDIA_PATH}${name}?v=${version}`;
}
