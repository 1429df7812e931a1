import { StyleSheet, View } from 'react-native';

import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { systemAvatars, systemAvatarUrl } from '@/runtime/media/systemAvatars';
import { AppText } from '@/ui/content/AppText';
import { Avatar } from '@/ui/content/Avatar';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { AppButton } from '@/ui/controls/AppButton';
import { AppPressable } from '@/ui/controls/AppPressable';
import { createStyles } from '@/ui/createStyles';
import { BottomSheet } from '@/ui/overlays/BottomSheet';
import { Notice } from '@/ui/states/Notice';
import { surfaceColors } from '@/ui/theme';

import { ChoiceMark } from '../shared/ChoiceRow';

interface SystemAvatarSheetProps {
  visible: boolean;
  busy: boolean;
  chosenId: string | undefined;
  onRealPhoto: () => void;
  onChoose: (id: string) => void;
  onClose: () => void;
}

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
      <View aria-label={t('coachLaunch.systemAvatarTitle')} role="radiogroup" style={styles.grid}>
        {systemAvatars.map(({ id }) => (
          <AppPressable
            key={id}
            aria-checked={id === chosenId}
            aria-label={fill(t('coachLaunch.systemAvatarOption'), { number: id.slice(-1) })}
            disabled={busy}
            onPress={() => onChoose(id)}
            role="radio"
            style={[styles.option, id === chosenId && styles.chosen]}
          >
            <Avatar size={64} uri={systemAvatarUrl(id)} />
            {id === chosenId ? (
              <View style={styles.mark}>
                <ChoiceMark selected />
              </View>
            ) : null}
          </AppPressable>
        ))}
      </View>
    </BottomSheet>
  );
}

const useStyles = createStyles(({ colors, radius, spacing }) => ({
  divider: { flexDirection: 'row', alignItems: 'center', gap: spacing.space3 },
  rule: { flex: 1, height: StyleSheet.hairlineWidth, backgroundColor: colors.border },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.space2 },
  option: {
    flexGrow: 1,
    flexBasis: '30%',
    alignItems: 'center',
    paddingVertical: spacing.space3,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.lg,
  },
  chosen: { borderColor: colors.primary, backgroundColor: surfaceColors.selected },
  mark: { position: 'absolute', top: 2, right: 2 },
}));
