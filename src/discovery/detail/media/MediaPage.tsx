/*
 * Chooses how one media item appears in full size: pictures are shown whole, and videos get either
 * a player or a still panel.
 */
import { useI18n } from '@/i18n/I18nProvider';
import { Icon } from '@/ui/content/Icon';
import { WholePicture } from '@/ui/overlays/MediaViewer';
import { useTheme } from '@/ui/theme';

import type { CoachDetailMediaItem } from '../../coachDetailTypes';
import { VideoPanel } from './VideoPanel';
import { VideoPreview } from './VideoPreview';

interface MediaPageProps {
  media: CoachDetailMediaItem;
  isCurrent: boolean;
}

/** One of the coach's pictures or videos in full size. Only the current page mounts a player. */
export function MediaPage({ media, isCurrent }: MediaPageProps) {
  const { t } = useI18n();
  const { colors } = useTheme();
  if (media.kind === 'image') {
    return <WholePicture label={t('search.detailMediaImage')} uri={media.sourceUrl} />;
  }
  // Pages that are not current show a panel with a play icon, so swiping away from a video
  // unmounts its player.
  if (isCurrent) return <VideoPreview media={media} />;
  return (
    <VideoPanel media={media}>
      <Icon color={colors.textOnPrimary} name="play-circle" size={56} />
    </VideoPanel>
  );
}
