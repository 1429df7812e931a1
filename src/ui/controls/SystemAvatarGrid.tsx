import { View } from 'react-native';

import { OptimizedMediaImage } from '@/runtime/media/OptimizedMediaImage';
import { systemAvatars, systemAvatarUrl } from '@/runtime/media/systemAvatars';
import { resolveWebAssetUrl } from '@/runtime/network/webUrls';

import { Icon } from '../content/Icon';
import { createStyles } from '../createStyles';
import { useTheme } from '../theme';
import { AppPressable } from './AppPressable';

interface SystemAvatarGridProps {
  label: string;
  /** Returns the label of the option with this number, from 1. */
  optionLabel: (number: number) => string;
  chosenId: string | undefined;
  disabled?: boolean;
  onChoose: (id: string) => void;
}

/** The avatars that are part of the app, for people without a photo of themselves. */
export function SystemAvatarGrid({
  label,
  optionLabel,
  chosenId,
  disabled = false,
  onChoose,
}: SystemAvatarGridProps) {
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <View aria-label={label} role="radiogroup" style={styles.grid}>
      {systemAvatars.map(({ id }, place) => (
        <AppPressable
          key={id}
          aria-checked={id === chosenId}
          aria-label={optionLabel(place + 1)}
          disabled={disabled}
          onPress={() => onChoose(id)}
          role="radio"
          style={[styles.option, id === chosenId && styles.chosen]}
        >
          <OptimizedMediaImage
            accessibilityLabel=""
            style={styles.picture}
            uri={resolveWebAssetUrl(systemAvatarUrl(id))}
            variant="avatar"
          />
          {id === chosenId ? (
            <View style={styles.check}>
              <Icon color={colors.textOnPrimary} name="checkmark" size={16} />
            </View>
          ) : null}
        </AppPressable>
      ))}
    </View>
  );
}

const useStyles = createStyles(({ colors, radius, spacing }) => ({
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
