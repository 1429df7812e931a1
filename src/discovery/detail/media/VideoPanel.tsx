/*
 * Renders what takes the place of a video: a centred column drawn over the item's preview picture,
 * when there is one. VideoFailure fills that column with an alert and, for a recognised platform,
 * a button that opens the item's source address. The picture, the platform and the address are all
 * derived from the media item that is passed in, so neither component keeps state of its own.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { openUrl } from '@/platform/openUrl';
import { OptimizedMediaImage } from '@/runtime/media/OptimizedMediaImage';
import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { AppButton } from '@/ui/controls/AppButton';
import { createStyles } from '@/ui/createStyles';
import { useToast } from '@/ui/overlays/ToastProvider';
import { useTheme, veilColors } from '@/ui/theme';

import type { CoachDetailMediaItem } from '../../coachDetailTypes';
import { detailMediaPreviewUrl } from './gallery';
import { videoPlatform } from './videoLinks';

interface VideoPanelProps {
  media: CoachDetailMediaItem;
  children: ReactNode;
}

/** Replaces a video that cannot be played or has not loaded yet. */
export function VideoPanel({ media, children }: VideoPanelProps) {
  const styles = useStyles();
  const preview = detailMediaPreviewUrl(media);
  // The picture is rendered before the children and positioned absolutely, so it takes no part in
  // the centring and the children are painted over it.
  return (
    <View style={styles.panel}>
      {preview ? (
        <OptimizedMediaImage
          placeholderColor="transparent"
          resizeMode="contain"
          style={StyleSheet.absoluteFill}
          uri={preview}
          variant="hero"
        />
      ) : null}
      {children}
    </View>
  );
}

/**
 * Has no entry for `other`, so that platform must be ruled out before a label is looked up.
 */
const OPEN_LABELS = {
  youtube: 'search.detailOpenYouTubeFallback',
  bilibili: 'search.detailOpenBilibiliFallback',
} as const;

/** Explains that a video cannot be played here and links to its web page. */
export function VideoFailure({ media }: { media: CoachDetailMediaItem }) {
  const { t } = useI18n();
  const { show } = useToast();
  const { colors } = useTheme();
  const styles = useStyles();
  // A type of `youtube` or `bilibili` from the server decides the label even if the link contains
  // no video id; with another type, such as `upload`, the link decides.
  const platform = videoPlatform(media.sourceUrl, media.sourceType);
  // The catch turns a failed attempt to open the page into an error toast, so `void` leaves no
  // rejection unhandled.
  return (
    <VideoPanel media={media}>
      <View role="alert" style={styles.failure}>
        <Icon color={colors.textOnPrimary} name="alert-circle-outline" size={28} />
        <AppText style={styles.failureText} variant="small">
          {t('search.detailVideoLoadFailed')}
        </AppText>
        {platform === 'other' ? null : (
          <AppButton
            label={t(OPEN_LABELS[platform])}
            onPress={() =>
              void openUrl(media.sourceUrl).catch(() =>
                show(t('search.detailMediaOpenErrorToast'), 'error'),
              )
            }
            size="sm"
          />
        )}
      </View>
    </VideoPanel>
  );
}

const useStyles = createStyles(({ colors, radius, spacing }) => ({
  panel: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: spacing.space4 },
  failure: {
    alignItems: 'center',
    gap: spacing.space3,
    padding: spacing.space4,
    borderRadius: radius.lg,
    backgroundColor: veilColors.heavy,
  },
  failureText: { color: colors.textOnPrimary, textAlign: 'center' },
}));
