import { View } from 'react-native';

import { AppText } from '../content/AppText';
import { Icon, type IconName } from '../content/Icon';
import { createStyles } from '../createStyles';
import { surfaceColors, toneColors, useTheme } from '../theme';
import { AppPressable } from './AppPressable';
import { ChoiceMark } from './ChoiceMark';

interface OptionRowProps {
  label: string;
  /** Shown below the label. */
  description?: string | undefined;
  icon?: IconName | undefined;
  'aria-label'?: string | undefined;
  active: boolean;
  onPress: () => void;
  /** `radio` for options of which one can be active, `checkbox` for independent ones. */
  role?: 'radio' | 'checkbox' | undefined;
}

export function OptionRow({
  label,
  description,
  icon,
  active,
  role = 'radio',
  ...pressable
}: OptionRowProps) {
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <AppPressable
      {...pressable}
      aria-checked={active}
      role={role}
      style={[styles.row, active && styles.active]}
    >
      {icon ? <Icon color={active ? colors.textLink : colors.textSecondary} name={icon} /> : null}
      <View style={styles.texts}>
        <AppText color={active ? 'primary' : 'textPrimary'} style={active && styles.activeLabel}>
          {label}
        </AppText>
        {description ? (
          <AppText style={styles.description} variant="caption">
            {description}
          </AppText>
        ) : null}
      </View>
      <ChoiceMark checked={active} shape={role} />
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
  texts: { flex: 1 },
  description: { color: toneColors.neutral.text },
  activeLabel: { fontWeight: '800' },
}));
