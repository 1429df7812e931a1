/*
 * Lets the coach enter a link to an intro video and have it checked, with shortcuts to the video
 * platforms and a guide on how to get a link. The text of the link lives in the profile editor and
 * not in the card, so typing goes to `editor.setLink` and comes back through the editor's state.
 * The check itself is done by `validateIntroVideo` in `MediaActions`, which reads the same state
 * and writes the normalized link back into it.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { useObservableState } from '@/runtime/ObservableState';
import { AppText } from '@/ui/content/AppText';
import { Card } from '@/ui/content/Card';
import { Icon } from '@/ui/content/Icon';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { StatusPill } from '@/ui/content/StatusPill';
import { AppButton } from '@/ui/controls/AppButton';
import { AppPressable } from '@/ui/controls/AppPressable';
import { AppTextInput } from '@/ui/controls/AppTextInput';
import { createStyles } from '@/ui/createStyles';
import { useTheme, videoSiteColors } from '@/ui/theme';

import { TextLink } from '../common/TextLink';
import type { ProfileStudio } from '../studio/ProfileStudio';
import { VideoLinkGuideSheet } from './VideoLinkGuideSheet';
import { useOpenVideoPlatform, VIDEO_PLATFORM_KEYS, VIDEO_PLATFORMS } from './videoPlatforms';

/**
 * `added` comes from the caller and controls just the pill. A successful check in this card does
 * not set it.
 */
export function IntroVideoCard({ studio, added }: { studio: ProfileStudio; added: boolean }) {
  const { t } = useI18n();
  const { editor, media } = studio;
  // `saving` blocks both the field and the button, so the link cannot change while the form is
  // being saved. A link of nothing but spaces also disables the button, because it is trimmed
  // first.
  const { link, saving } = useObservableState(editor.state);
  // The check shows a loading button but leaves the field editable. If the coach edits the link
  // meanwhile, `validateIntroVideo` drops the result.
  const { checkingLink } = useObservableState(media.state);
  const [guideOpen, setGuideOpen] = useState(false);
  return (
    <Card>
      <SectionTitle
        icon="logo-youtube"
        subtitle={t('coachLaunch.introVideoLinkHint')}
        title={t('coachLaunch.introVideoLinkTitle')}
        trailing={
          added && (
            <StatusPill icon="checkmark" label={t('coachLaunch.mediaAdded')} tone="success" />
          )
        }
        variant="h3"
      />
      <View>
        <PlatformLinks />
        <TextLink
          icon="help-circle-outline"
          label={t('coachLaunch.videoLinkGuideCta')}
          onPress={() => setGuideOpen(true)}
        />
        <AppTextInput
          aria-label={t('coachLaunch.introVideoLinkTitle')}
          autoCapitalize="none"
          autoCorrect={false}
          editable={!saving}
          hint={t('coachLaunch.introVideoPrivacyHint')}
          inputMode="url"
          onChangeText={editor.setLink}
          placeholder={t('coachLaunch.introVideoUrlPlaceholder')}
          value={link}
        />
      </View>
      <AppButton
        disabled={saving || link.trim() === ''}
        label={t('coachLaunch.validateIntroVideoLink')}
        loading={checkingLink}
        onPress={() => void media.validateIntroVideo()}
        variant="secondary"
      />
      <VideoLinkGuideSheet onClose={() => setGuideOpen(false)} visible={guideOpen} />
    </Card>
  );
}

function PlatformLinks() {
  const { t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  const openPlatform = useOpenVideoPlatform();
  return (
    <View style={styles.platforms}>
      {VIDEO_PLATFORM_KEYS.map((key) => {
        // The same key selects the platform's name, icon and label here and its color in
        // `videoSiteColors`, so a new platform needs an entry in both.
        const { name, icon, openLabel } = VIDEO_PLATFORMS[key];
        return (
          <AppPressable
            key={key}
            aria-label={t(openLabel)}
            onPress={() => openPlatform(key)}
            role="link"
            style={styles.platform}
          >
            <Icon color={videoSiteColors[key]} name={icon} />
            <AppText style={styles.name} variant="small">
              {name}
            </AppText>
            <Icon color={colors.textSecondary} name="open-outline" size={14} />
          </AppPressable>
        );
      })}
    </View>
  );
}

const useStyles = createStyles(({ colors, radius, spacing }) => ({
  platforms: { flexDirection: 'row', gap: spacing.space2 },
  platform: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space2,
    borderRadius: radius.md,
    backgroundColor: colors.pageBackground,
  },
  name: { flexShrink: 1, fontWeight: '600' },
}));
