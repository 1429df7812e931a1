/*
 * Draws one page of the carousel: a preview picture, an icon in its place when there is none to
 * see, and a play badge for videos. The picture component reports failure and success, and
 * `failed` turns these reports into showing or hiding the icon. The whole slide is one button, so
 * its label names the kind of media.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { MessageKey } from '@/i18n/catalogs/messageCatalog';
import { useI18n } from '@/i18n/I18nProvider';
import { OptimizedMediaImage } from '@/runtime/media/OptimizedMediaImage';
import { Icon } from '@/ui/content/Icon';
import { AppPressable } from '@/ui/controls/AppPressable';
import { createStyles } from '@/ui/createStyles';
import { useTheme, veilColors } from '@/ui/theme';

import type { CoachDetailMediaItem } from '../../coachDetailTypes';
import { detailMediaPreviewUrl } from '../media/gallery';
import { videoPlatform } from '../media/videoLinks';

/**
 * The keys must cover each result of `videoPlatform`, which is used as the index in `mediaLabel`.
 */
const VIDEO_LABELS = {
  youtube: 'search.detailMediaYouTube',
  bilibili: 'search.detailMediaBilibili',
  other: 'search.detailMediaVideo',
} as const;

function mediaLabel({ kind, sourceUrl, sourceType }: CoachDetailMediaItem): MessageKey {
  // Pictures are settled first, so the platform is worked out for videos only.
  if (kind === 'image') return 'search.detailMediaImage';
  return VIDEO_LABELS[videoPlatform(sourceUrl, sourceType)];
}

interface MediaSlideProps {
  media: CoachDetailMediaItem;
  /**
   * Read out by screen readers after the label; undefined when there is nothing to swipe to.
   */
  hint: string | undefined;
  onPress: () => void;
}

/** A picture, or the preview picture of a video. Pressing it opens the full size. */
export function MediaSlide({ media, hint, onPress }: MediaSlideProps) {
  const { t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  // Changes in both directions: an error shows the icon, and a later successful load removes it
  // again. Unmounting the picture on failure would end its chance to report that load.
  const [failed, setFailed] = useState(false);
  const isVideo = media.kind === 'video';
  // Without a preview address no picture is mounted, and the icon shows whatever `failed` says.
  const preview = detailMediaPreviewUrl(media);
  return (
    <AppPressable
      accessibilityHint={hint}
      aria-label={t(mediaLabel(media))}
      onPress={onPress}
      style={styles.slide}
    >
      {preview ? (
        // Stays after a failure, because it loads again when the connection returns.
        <OptimizedMediaImage
          onError={() => setFailed(true)}
          onLoad={() => setFailed(false)}
          privacy="private"
          style={StyleSheet.absoluteFill}
          uri={preview}
          variant="hero"
        />
      ) : null}
      {preview && !failed ? null : (
        <Icon
          color={colors.textSecondary}
          name={isVideo ? 'videocam-outline' : 'image-outline'}
          size={40}
        />
      )}
      {isVideo ? (
        <View style={styles.badge}>
          <Icon color={colors.textOnPrimary} name="play" size={26} />
        </View>
      ) : null}
    </AppPressable>
  );
}

/**
 * The slide centres its content, so the icon sits in the middle while the picture fills the slide
 * behind it. The badge is positioned absolutely, so it does not push the icon aside.
 */
const useStyles = createStyles(({ colors, radius }) => ({
  slide: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.border,
  },
  badge: {
    position: 'absolute',
    width: 56,
    height: 56,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.full,
    backgroundColor: veilColors.onPicture,
  },
}));
