import { digitsOf } from '@/domain/digits';
import { files } from '@/platform/files/files';

import type { CoachMediaItem } from '../../coachProfile';
import { safeNamePart, uniqueSuffix } from '../imageFiles';

/** Changes with the photo, so that a file of this name never has to be loaded again. */
export function keptThumbnailName({ id, updated_at, source_url }: CoachMediaItem): string {
  const stamp = digitsOf(updated_at).slice(-12) || 'latest';
  const extension = /\.(png|webp|jpe?g)(?:[?#]|$)/i.exec(source_url)?.[1] ?? 'jpg';
  return `coach-gallery-${safeNamePart(id)}-${stamp}.${extension}`;
}

/** The device's copy of a lesson photo, whose own address changes and expires. Never fails. */
export async function keepThumbnail(name: string, url: string): Promise<string | undefined> {
  if (!files.cacheFolder || !url.startsWith('http')) return undefined;
  const kept = files.cacheFolder + name;
  // Half a file must never stand under the name that is trusted for good.
  const loading = `${kept}.${uniqueSuffix()}.part`;
  try {
    if (!(await files.info(kept))) {
      await files.download(url, loading);
      await files.move(loading, kept);
    }
    return kept;
  } catch {
    await files.remove(loading).catch(() => undefined);
    return undefined;
  }
}
