import { fill } from '@/i18n/fill';
import type { Translate } from '@/i18n/I18nProvider';

import type { CoachMediaItem } from '../../coachProfileApi';

export const MAX_PHOTOS = 5;

export const isPhoto = ({ video_type }: CoachMediaItem) => video_type.startsWith('gallery_');

export const isIntro = ({ video_type }: CoachMediaItem) => video_type === 'intro';

/** Returns the slot number of a photo, or an empty string for other media. */
const slotOf = ({ video_type }: CoachMediaItem) => /^gallery_(\d+)$/.exec(video_type)?.[1] ?? '';

export function freeSlots(media: readonly CoachMediaItem[]): number[] {
  const used = new Set(media.map(slotOf).filter(Boolean).map(Number));
  return Array.from({ length: MAX_PHOTOS }, (_, index) => index + 1)
    .filter((slot) => !used.has(slot))
    .slice(0, Math.max(0, MAX_PHOTOS - used.size));
}

/** Returns an empty string for an uploaded intro video, which has no link. */
export const storedVideoLink = (media: readonly CoachMediaItem[]) =>
  media.find((item) => isIntro(item) && ['youtube', 'bilibili'].includes(item.source_type))
    ?.source_url ?? '';

/** Returns the ids of all photos in their new order, or undefined if the photo cannot move. */
export function photoOrderAfterMove(
  media: readonly CoachMediaItem[],
  id: string,
  step: -1 | 1,
): string[] | undefined {
  const ids = media.filter(isPhoto).map((photo) => photo.id);
  const neighbour = ids.includes(id) ? ids[ids.indexOf(id) + step] : undefined;
  if (neighbour === undefined) return undefined;
  return ids.map((other) => (other === id ? neighbour : other === neighbour ? id : other));
}

export const mediaTitle = (item: CoachMediaItem, t: Translate) =>
  isIntro(item)
    ? t('coachLaunch.introVideoTitle')
    : fill(t('coachLaunch.galleryItem'), { number: slotOf(item) });
