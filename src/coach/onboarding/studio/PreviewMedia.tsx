import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { createStyles } from '@/ui/createStyles';
import { Rail } from '@/ui/lists/Rail';
import { useTheme } from '@/ui/theme';

import type { CoachMediaItem } from '../../coachProfileApi';
import { isPhoto, mediaTitle } from '../media/mediaItems';
import { MediaThumbnail } from '../media/MediaThumbnail';

const SIZE = 132;

/** The photos and videos of the preview. Videos cannot be played here. */
export function PreviewMedia({ media }: { media: readonly CoachMediaItem[] }) {
  const { t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  if (media.length === 0) return null;
  return (
    <Rail>
      {media.map((item) =>
        isPhoto(item) ? (
          <MediaThumbnail key={item.id} item={item} label={mediaTitle(item, t)} size={SIZE} />
        ) : (
          <View key={item.id} style={styles.video}>
            <Icon color={colors.textOnPrimary} name="play-circle" size={40} />
            <AppText style={styles.label} variant="caption">
              {t('coachLaunch.introVideoTitle')}
            </AppText>
          </View>
        ),
      )}
    </Rail>
  );
}

const useStyles = createStyles(({ colors, radius, spacing }) => ({
  video: {
    width: SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: SIZE,
    gap: spacing.space1,
    borderRadius: radius.md,
    backgroundColor: colors.textPrimary,
  },
  label: { color: colors.textOnPrimary, textAlign: 'center' },
}));
