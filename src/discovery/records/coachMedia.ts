/*
 * Turns the video entries of a coach's page into gallery items. Each address must first pass
 * validatePublicMediaUrl for its source type and coach; the accepted form then decides the kind of
 * item and its thumbnail.
 */
import { recordsOf, textOf } from '@/domain/fields';

import type { CoachDetailMediaItem } from '../coachDetailTypes';
import { bilibiliThumbnailPreviewUrl, youtubeThumbnailUrl } from '../videoSites';
import { validatePublicMediaUrl } from './coachMediaUrls';

/**
 * The ending may be followed by a query, so "a.jpg?token=t" is a picture but "a.jpg.mp4?token=t"
 * is not.
 */
const PICTURE = /\.(jpe?g|png|gif|webp)(\?|$)/i;

/** Reads the gallery of a coach's page, leaving out items whose address is not allowed. */
export function readCoachMedia(entries: unknown, coachId: string): CoachDetailMediaItem[] {
  return recordsOf(entries).flatMap((entry) => {
    const sourceType = textOf(entry.sourceType);
    const accept = (address: unknown) =>
      validatePublicMediaUrl(textOf(address), sourceType, coachId);
    const sourceUrl = accept(entry.sourceUrl);
    if (!sourceUrl) return [];

    const site = sourceType.trim().toLowerCase();
    const isPicture = site === 'upload' && PICTURE.test(sourceUrl);
    // The entry's own thumbnail comes first, then the picture itself, then one derived from the
    // YouTube id.
    const thumbnailUrl =
      (site === 'bilibili'
        ? bilibiliThumbnailPreviewUrl(entry.thumbnailUrl)
        : accept(entry.thumbnailUrl)) ??
      (isPicture ? sourceUrl : undefined) ??
      (site === 'youtube' ? youtubeThumbnailOf(sourceUrl) : undefined);
    const kind = isPicture ? 'image' : 'video';
    return [{ id: textOf(entry.id), sourceUrl, sourceType, thumbnailUrl, kind }];
  });
}

function youtubeThumbnailOf(watchUrl: string): string {
  return youtubeThumbnailUrl(new URL(watchUrl).searchParams.get('v') ?? '');
}
