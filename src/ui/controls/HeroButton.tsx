import { AppText } from '../content/AppText';
import { Icon, type IconName } from '../content/Icon';
import { createStyles } from '../createStyles';
import { surfaceColors, useTheme } from '../theme';
import { AppPressable } from './AppPressable';

interface HeroButtonProps {
  label: string;
  icon: IconName;
  /** Shows the icon after the label, for arrows that point forward. */
  iconLast?: boolean;
  disabled?: boolean;
  onPress: () => void;
}

/** The white button on a dark panel. */
export function HeroButton({ label, icon, iconLast = false, disabled, onPress }: HeroButtonProps) {
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <AppPressable
      disabled={disabled}
      onPress={() => onPress()}
      style={[styles.button, iconLast && styles.reversed]}
    >
      <Icon color={colors.primaryDark} name={icon} />
      <AppText style={styles.label} variant="h3">
        {label}
      </AppText>
    </AppPressable>
  );
}

const useStyles = createStyles(({ colors, radius, spacing }) => ({
  button: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space2,
    paddingHorizontal: spacing.space4,
    paddingVertical: spacing.space2,
    borderRadius: radius.md,
    backgroundColor: surfaceColors.card,
  },
  reversed: { flexDirection: 'row-reverse' },
  label: { flexShrink: 1, color: colors.primaryDark, textAlign: 'center' },
}));
