import { View } from 'react-native';

import { systemAvatarPaths, systemAvatars, systemAvatarUrl } from '@/runtime/media/systemAvatars';
import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { IconDisc } from '@/ui/content/IconDisc';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { StatusPill } from '@/ui/content/StatusPill';
import { AppPressable } from '@/ui/controls/AppPressable';
import { SystemAvatarGrid } from '@/ui/controls/SystemAvatarGrid';
import { createStyles } from '@/ui/createStyles';
import { BottomSheet } from '@/ui/overlays/BottomSheet';
import { surfaceColors, useTheme } from '@/ui/theme';

import { useAccountCopy } from '../copy/accountCopy';

interface AvatarPickerModalProps {
  open: boolean;
  selected: string | null;
  isCoach: boolean;
  onClose: () => void;
  /** Called with the avatar's path, which is stored in the profile. */
  onSelect: (path: string) => void;
  onUpload: () => void;
}

export function AvatarPickerModal(props: AvatarPickerModalProps) {
  const { open, selected, isCoach, onClose, onSelect, onUpload } = props;
  const c = useAccountCopy();
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <BottomSheet
      closeButton
      closeLabel={c.leave}
      maxHeightShare={0.92}
      onClose={onClose}
      subtitle={isCoach ? c.coachAvatarHint : c.avatarHint}
      title={c.chooseAvatar}
      visible={open}
    >
      <AppPressable
        onPress={onUpload}
        style={({ pressed }) => [styles.upload, pressed && styles.uploadPressed]}
      >
        <IconDisc icon="images-outline" size={42} />
        <View style={styles.texts}>
          <View style={styles.titleLine}>
            <AppText variant="h3">{c.uploadPhoto}</AppText>
            <StatusPill label={c.recommended} tone="info" />
          </View>
          <AppText color="textSecondary" numberOfLines={2} variant="caption">
            {isCoach ? c.coachPhotoHint : c.photoHint}
          </AppText>
        </View>
        <Icon color={colors.textSecondary} name="chevron-forward" size={18} />
      </AppPressable>
      <SectionTitle title={c.systemAvatar} variant="h3" />
      <SystemAvatarGrid
        chosenId={systemAvatars[systemAvatarPaths.indexOf(selected ?? '')]?.id}
        label={c.systemAvatar}
        onChoose={(id) => onSelect(systemAvatarUrl(id))}
        optionLabel={(number) => `${c.systemAvatar} ${number}`}
      />
    </BottomSheet>
  );
}

const useStyles = createStyles(({ colors, radius, spacing }) => ({
  upload: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space3,
    padding: spacing.space3,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.lg,
  },
  uploadPressed: { backgroundColor: surfaceColors.selected },
  texts: { flex: 1, gap: 2 },
  titleLine: { flexDirection: 'row', flexWrap: 'wrap', columnGap: spacing.space2 },
}));
