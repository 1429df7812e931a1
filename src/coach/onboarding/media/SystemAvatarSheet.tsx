/*
 * Offers two ways to a profile picture in a bottom sheet: a real photo first, then a grid of
 * system avatars. The sheet keeps no state of its own. The parent passes in visibility, busy state
 * and the current choice, and hears of a tap through `onRealPhoto` or `onChoose`. Neither handler
 * is combined with `onClose` here, so closing after a choice is up to the parent.
 */
import { StyleSheet, View } from 'react-native';

import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { AppButton } from '@/ui/controls/AppButton';
import { SystemAvatarGrid } from '@/ui/controls/SystemAvatarGrid';
import { createStyles } from '@/ui/createStyles';
import { BottomSheet } from '@/ui/overlays/BottomSheet';
import { Notice } from '@/ui/states/Notice';

interface SystemAvatarSheetProps {
  visible: boolean;
  /**
   * Disables the photo button and the avatar grid together, so that no second choice starts during
   * a running one. It is not passed to the sheet itself.
   */
  busy: boolean;
  chosenId: string | undefined;
  onRealPhoto: () => void;
  onChoose: (id: string) => void;
  onClose: () => void;
}

/**
 * `sheet` collects the props that are not named here, now `visible` and `onClose`. A prop added to
 * the interface but not taken out here would also reach `BottomSheet`.
 */
export function SystemAvatarSheet({
  busy,
  chosenId,
  onRealPhoto,
  onChoose,
  ...sheet
}: SystemAvatarSheetProps) {
  const { t } = useI18n();
  const styles = useStyles();
  return (
    <BottomSheet
      {...sheet}
      closeButton
      closeLabel={t('common.close')}
      subtitle={t('coachLaunch.chooseAvatarSubtitle')}
      title={t('coachLaunch.chooseAvatarTitle')}
    >
      <Notice
        icon="camera-outline"
        text={t('coachLaunch.realPhotoBenefit')}
        title={t('coachLaunch.useRealPhoto')}
      />
      <AppButton disabled={busy} label={t('coachLaunch.chooseFromPhotos')} onPress={onRealPhoto} />
      <View style={styles.divider}>
        <View style={styles.rule} />
        <AppText color="textSecondary" variant="caption">
          {t('coachLaunch.avatarAlternative')}
        </AppText>
        <View style={styles.rule} />
      </View>
      <SectionTitle
        subtitle={t('coachLaunch.systemAvatarOptional')}
        title={t('coachLaunch.systemAvatarTitle')}
        variant="h3"
      />
      <SystemAvatarGrid
        chosenId={chosenId}
        disabled={busy}
        label={t('coachLaunch.systemAvatarTitle')}
        onChoose={onChoose}
        optionLabel={(number) => fill(t('coachLaunch.systemAvatarOption'), { number })}
      />
    </BottomSheet>
  );
}

/**
 * Both rules have `flex: 1`, so they share the width left over by the caption equally and keep it
 * centred.
 */
const useStyles = createStyles(({ colors, spacing }) => ({
  divider: { flexDirection: 'row', alignItems: 'center', gap: spacing.space3 },
  rule: { flex: 1, height: StyleSheet.hairlineWidth, backgroundColor: colors.border },
}));
