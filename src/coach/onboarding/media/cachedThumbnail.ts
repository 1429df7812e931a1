import { digitsOf } from '@/domain/digits';
import { files } from '@/platform/files/files';

import type { CoachMediaItem } from '../../coachProfileApi';
import { safeNamePart, uniqueSuffix } from '../imageFiles';

/**
 * Returns a file name that changes with the photo, so that a cached file never becomes outdated.
 */
export function cachedThumbnailName({ id, updated_at, source_url }: CoachMediaItem): string {
  const stamp = digitsOf(updated_at).slice(-12) || 'latest';
  const extension = /\.(png|webp|jpe?g)(?:[?#]|$)/i.exec(source_url)?.[1] ?? 'jpg';
  return `coach-gallery-${safeNamePart(id)}-${stamp}.${extension}`;
}

/** Caches a lesson photo on the device, because its URL changes and expires. Never rejects. */
export async function cacheThumbnail(name: string, url: string): Promise<string | undefined> {
  if (!files.cacheFolder || !url.startsWith('http')) return undefined;
  const cached = files.cacheFolder + name;
  // Downloads to a temporary name, so that an incomplete file is never used as the cached photo.
  const partial = `${cached}.${uniqueSuffix()}.part`;
  try {
    if (!(await files.info(cached))) {
      await files.download(url, partial);
      await files.move(partial, cached);
    }
    return cached;
  } catch {
    await files.remove(partial).catch(() => undefined);
    return undefined;
  }
}
