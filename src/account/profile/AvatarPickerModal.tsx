import { View } from 'react-native';

import { OptimizedMediaImage } from '@/runtime/media/OptimizedMediaImage';
import { systemAvatarPaths } from '@/runtime/media/systemAvatars';
import { resolveWebAssetUrl } from '@/runtime/network/webUrls';
import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { IconDisc } from '@/ui/content/IconDisc';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { StatusPill } from '@/ui/content/StatusPill';
import { AppPressable } from '@/ui/controls/AppPressable';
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
      <View aria-label={c.systemAvatar} role="radiogroup" style={styles.grid}>
        {systemAvatarPaths.map((path, place) => (
          <AppPressable
            key={path}
            aria-checked={path === selected}
            aria-label={`${c.systemAvatar} ${place + 1}`}
            onPress={() => onSelect(path)}
            role="radio"
            style={[styles.option, path === selected && styles.chosen]}
          >
            <OptimizedMediaImage
              accessibilityLabel=""
              style={styles.picture}
              uri={resolveWebAssetUrl(path)}
              variant="avatar"
            />
            {path === selected ? (
              <View style={styles.check}>
                <Icon color={colors.textOnPrimary} name="checkmark" size={16} />
              </View>
            ) : null}
          </AppPressable>
        ))}
      </View>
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
  grid: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    rowGap: spacing.space4,
  },
  option: {
    width: '29%',
    minHeight: 82,
    aspectRatio: 1,
    borderWidth: 3,
    borderColor: 'transparent',
    borderRadius: radius.lg + 3,
  },
  chosen: { borderColor: colors.primary },
  picture: { width: '100%', height: '100%', borderRadius: radius.lg },
  check: {
    position: 'absolute',
    top: spacing.space1,
    right: spacing.space1,
    padding: 3,
    borderRadius: radius.full,
    backgroundColor: colors.primary,
  },
}));
