/*
 * Shows a three-step guide for copying a video link, with tabs to switch between video platforms.
 * The selected key is the only state: it decides the platform name in the hints and the button
 * label, and which platform the button opens. The steps and their icons are the same for each
 * platform. The guide does not hand a link back; the user leaves it through `onClose`.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { AppButton } from '@/ui/controls/AppButton';
import { SegmentedTabs } from '@/ui/controls/SegmentedTabs';
import { createStyles } from '@/ui/createStyles';
import { BottomSheet } from '@/ui/overlays/BottomSheet';
import { journeyColors, useTheme, veilColors } from '@/ui/theme';

import { TextDisc } from '../common/TextDisc';
import {
  useOpenVideoPlatform,
  VIDEO_PLATFORM_KEYS,
  VIDEO_PLATFORMS,
  type VideoPlatformKey,
} from './videoPlatforms';

/**
 * `name` is the React key and also a part of the translation keys: 'Open' leads to
 * `videoGuideStepOpen` and `videoGuideStepOpenHint`. Renaming a step therefore means renaming its
 * texts too. `as const` keeps the names as literal types, so that the composed keys are literal
 * types as well.
 */
const STEPS = [
  { name: 'Open', icon: 'play-circle-outline' },
  { name: 'Share', icon: 'share-outline' },
  { name: 'Copy', icon: 'link-outline' },
] as const;

/** Explains how to copy the link of a video. It always opens with YouTube selected. */
export function VideoLinkGuideSheet({
  visible,
  onClose,
}: {
  visible: boolean;
  onClose: () => void;
}) {
  const { t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  const openPlatform = useOpenVideoPlatform();
  const [key, setKey] = useState<VideoPlatformKey>('youtube');
  // Resets the tab while the sheet is hidden, so a user who picked another platform and closed the
  // sheet finds YouTube again next time. Setting state during render makes React render again at
  // once, without an effect. The check for a different key is what ends this: without it, a hidden
  // sheet would render in an endless loop.
  if (!visible && key !== 'youtube') setKey('youtube');
  const platform = VIDEO_PLATFORMS[key].name;
  return (
    <BottomSheet
      closeButton
      closeLabel={t('common.close')}
      footer={
        <>
          <AppButton
            label={fill(t('coachLaunch.openVideoApp'), { platform })}
            onPress={() => openPlatform(key)}
            variant="secondary"
          />
          <AppButton label={t('common.done')} onPress={onClose} />
        </>
      }
      footerDirection="column"
      onClose={onClose}
      subtitle={t('coachLaunch.videoLinkGuideSubtitle')}
      title={t('coachLaunch.videoLinkGuideTitle')}
      visible={visible}
    >
      <SegmentedTabs
        onSelect={setKey}
        selected={key}
        tabs={VIDEO_PLATFORM_KEYS.map((value) => ({
          value,
          label: VIDEO_PLATFORMS[value].name,
          icon: VIDEO_PLATFORMS[value].icon,
        }))}
      />
      {STEPS.map(({ name, icon }, index) => (
        <View key={name} style={styles.step}>
          <TextDisc text={`${index + 1}`} />
          <View style={styles.texts}>
            <AppText variant="h3">{t(`coachLaunch.videoGuideStep${name}`)}</AppText>
            <AppText color="textSecondary" variant="caption">
              {fill(t(`coachLaunch.videoGuideStep${name}Hint`), { platform })}
            </AppText>
          </View>
          <View style={styles.phone}>
            <View style={styles.bar} />
            <Icon
              color={name === 'Share' ? journeyColors.progress : colors.textOnPrimary}
              name={icon}
              size={26}
            />
          </View>
        </View>
      ))}
    </BottomSheet>
  );
}

/**
 * `bar` is positioned absolutely, so it takes no part in the layout of `phone` and the icon stays
 * centred in the full 48 by 72 area.
 */
const useStyles = createStyles(({ colors, radius, spacing }) => ({
  step: { flexDirection: 'row', alignItems: 'center', gap: spacing.space3 },
  texts: { flex: 1 },
  phone: {
    width: 48,
    height: 72,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.lg,
    backgroundColor: colors.primaryDark,
  },
  bar: {
    position: 'absolute',
    top: 6,
    width: 18,
    height: 3,
    borderRadius: radius.full,
    backgroundColor: veilColors.onDark,
  },
}));
