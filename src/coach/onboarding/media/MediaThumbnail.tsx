/*
 * Shows a media item's thumbnail from the cached copy of its photo, or an icon that differs for
 * intro videos and other items.
 */
import { useMemo } from 'react';

import { useLatestResult } from '@/runtime/useLatestResult';

import type { CoachMediaItem } from '../../coachProfileApi';
import { Thumbnail } from '../common/Thumbnail';
import { cacheThumbnail, cachedThumbnailName } from './cachedThumbnail';
import { isIntro, isPhoto } from './mediaItems';

interface MediaThumbnailProps {
  item: CoachMediaItem;
  label?: string | undefined;
  size?: number | undefined;
}

export function MediaThumbnail({ item, ...thumbnail }: MediaThumbnailProps) {
  const url = isPhoto(item) ? item.url : '';
  const name = cachedThumbnailName(item);
  // `useMemo` keeps the same loader until the name or URL changes. If no cached copy results, the
  // photo's own URL is used.
  const load = useMemo(() => async () => (await cacheThumbnail(name, url)) ?? url, [name, url]);
  const uri = useLatestResult(load, undefined);
  return (
    <Thumbnail
      {...thumbnail}
      icon={isIntro(item) ? 'videocam-outline' : 'image-outline'}
      uri={uri}
    />
  );
}
