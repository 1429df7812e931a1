import type { CoachDetailMediaItem } from '../../coachDetailTypes';
import { bilibiliThumbnailPreviewUrl, youtubeThumbnailUrl } from '../../videoSites';
import { videoPlatform, youtubeVideoId } from './videoLinks';

/** The picture that stands for an entry of the gallery, if it has one. */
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

/** The first picture opens the page; the other pictures follow, then the videos. */
export function sortCoachDetailMedia(media: readonly CoachDetailMediaItem[]) {
  const cover = media.find(({ kind }) => kind === 'image');
  const rank = ({ id, kind }: CoachDetailMediaItem) => {
    if (id === cover?.id) return 0;
    return kind === 'image' ? 1 : 2;
  };
  return [...media].sort((a, b) => rank(a) - rank(b));
}
