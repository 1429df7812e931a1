import { files } from '@/platform/files';
import { randomUuid } from '@/platform/randomUuid';

import { MOBILE_MEDIA_VARIANTS, type MediaVariant } from './mediaSource';

const FOLDER_NAME = 'release068-media-v1/';
const CAPACITY = 128;
const PICTURE_ENDING = '.webp';
const UNFINISHED_ENDING = '.part';

const discard = (uri: string) => files.remove(uri).catch(() => undefined);

async function hasAllowedSize(uri: string, variant: MediaVariant): Promise<boolean> {
  const size = (await files.info(uri))?.size ?? 0;
  return size > 0 && size <= MOBILE_MEDIA_VARIANTS[variant].maxBytes;
}

async function listFiles(folder: string, ending: string) {
  const entries = await files.list(folder);
  return entries.filter(({ isFolder, name }) => !isFolder && name.endsWith(ending));
}

/** Pictures kept as files, one for each key; the newest of them outlive the process. */
export class DiskMediaCache {
  private sweeping: Promise<unknown> | undefined;

  /** The picture's file, downloaded first unless it is there. */
  async load(key: string, url: string, variant: MediaVariant): Promise<string> {
    const folder = await this.openFolder();
    const picture = `${folder}${key}${PICTURE_ENDING}`;
    if (await hasAllowedSize(picture, variant)) return picture;
    await discard(picture);

    // A picture gets its lasting name only when it is whole, whenever the app may be ended.
    const unfinished = `${folder}${randomUuid()}${UNFINISHED_ENDING}`;
    try {
      await files.download(url, unfinished);
      if (!(await hasAllowedSize(unfinished, variant))) {
        throw new Error(`MEDIA_VARIANT_BUDGET_EXCEEDED:${variant}`);
      }
      await files.move(unfinished, picture);
    } catch (error) {
      await discard(unfinished);
      throw error;
    }
    await this.prune(folder).catch(() => undefined);
    return picture;
  }

  /** The system may have emptied the cache since the last time, so the folder is made each time. */
  private async openFolder(): Promise<string> {
    if (!files.cacheFolder) throw new Error('MEDIA_CACHE_UNAVAILABLE');
    const folder = `${files.cacheFolder}${FOLDER_NAME}`;
    await files.createFolder(folder);
    this.sweeping ??= this.removeLeftovers(folder).catch(() => undefined);
    await this.sweeping;
    return folder;
  }

  /** What an earlier process was downloading when it ended. */
  private async removeLeftovers(folder: string) {
    const leftovers = await listFiles(folder, UNFINISHED_ENDING);
    await Promise.all(leftovers.map(({ uri }) => discard(uri)));
  }

  private async prune(folder: string) {
    const pictures = await listFiles(folder, PICTURE_ENDING);
    const newestFirst = pictures.sort((a, b) => (b.modifiedAt ?? 0) - (a.modifiedAt ?? 0));
    await Promise.all(newestFirst.slice(CAPACITY).map(({ uri }) => discard(uri)));
  }
}
