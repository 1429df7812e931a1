import { randomUUID } from 'node:crypto';

import type { StoredFile } from '../core/storedFile';
import { PUBLIC_MEDIA_PATH, publicMediaFile } from '../data/publicMedia';
import type { Files } from '../hosted/Files';

/** Publishes a file. Its URL is never reused for another file, so browsers can cache it. */
export function publish(files: Files, folder: string, file: StoredFile): string {
  const version = randomUUID();
  const name = `${folder}/${version}`;
  files.put(publicMediaFile(name), file);
  return `${PUBLIC_MEDIA_PATH}${name}?v=${version}`;
}
