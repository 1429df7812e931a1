import { AppText } from '../content/AppText';
import { Icon } from '../content/Icon';
import { createStyles } from '../createStyles';
import { surfaceColors, useTheme } from '../theme';
import { AppPressable } from './AppPressable';

interface OptionRowProps {
  label: string;
  active: boolean;
  onPress: () => void;
  /** A radio is one of several of which one holds; a checkbox holds by itself. */
  role?: 'radio' | 'checkbox' | undefined;
}

export function OptionRow({ label, active, onPress, role = 'radio' }: OptionRowProps) {
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <AppPressable
      aria-checked={active}
      onPress={onPress}
      role={role}
      style={[styles.row, active && styles.active]}
    >
      <AppText
        color={active ? 'primary' : 'textPrimary'}
        style={[styles.label, active && styles.activeLabel]}
      >
        {label}
      </AppText>
      <Icon
        color={active ? colors.primary : colors.border}
        name={active ? 'checkmark-circle' : 'ellipse-outline'}
        size={22}
      />
    </AppPressable>
  );
}

const useStyles = createStyles(({ colors, radius, spacing }) => ({
  row: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space3,
    paddingHorizontal: spacing.space4,
    paddingVertical: spacing.space2,
    borderWidth: 1,
    borderColor: 'transparent',
    borderRadius: radius.lg,
    backgroundColor: colors.pageBackground,
  },
  active: { borderColor: colors.primary, backgroundColor: surfaceColors.selected },
  label: { flex: 1 },
  activeLabel: { fontWeight: '800' },
}));
