import type { CoachDetailMediaItem } from '../../coachDetailTypes';
import { bilibiliThumbnailPreviewUrl, youtubeThumbnailUrl } from '../../videoSites';
import { videoPlatform, youtubeVideoId } from './videoLinks';

/** Returns the preview picture of a gallery item, if it has one. */
export function detailMediaPreviewUrl(media: CoachDetailMediaItem): string | undefined {
  const { kind, sourceType, sourceUrl } = media;
  const platform = videoPlatform(sourceUrl, sourceType);
  const thumbnail = media.thumbnailUrl?.trim();
  if (thumbnail) {
    return platform === 'bilibili' ? bilibiliThumbnailPreviewUrl(thumbnail) : thumbnail;
  }
  if (kind === 'image') return sourceUrl.trim() || undefined;
  const id = platform === 'youtube' && youtubeVideoId(sourceUrl);
  return id ? youtubeThumbnailUrl(id) : undefined;
}

/** Puts pictures before videos. The first picture is the cover of the page. */
export function sortCoachDetailMedia(media: readonly CoachDetailMediaItem[]) {
  const cover = media.find(({ kind }) => kind === 'image');
  const rank = ({ id, kind }: CoachDetailMediaItem) => {
    if (id === cover?.id) return 0;
    return kind === 'image' ? 1 : 2;
  };
  return [...media].sort((a, b) => rank(a) - rank(b));
}
