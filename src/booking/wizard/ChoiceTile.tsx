import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import { Icon } from '@/ui/content/Icon';
import { AppPressable, type AppPressableProps } from '@/ui/controls/AppPressable';
import { createStyles } from '@/ui/createStyles';
import { surfaceColors, useTheme } from '@/ui/theme';

interface ChoiceTileProps extends Omit<AppPressableProps, 'children' | 'style' | 'role'> {
  role: 'radio' | 'checkbox';
  checked: boolean;
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** A selectable tile of the wizard, such as a resort, a board, a time or a payment method. */
export function ChoiceTile({ checked, children, style, ...pressable }: ChoiceTileProps) {
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <AppPressable
      {...pressable}
      aria-checked={checked}
      style={[styles.tile, checked && styles.checked, style]}
    >
      {children}
      {checked ? (
        <Icon color={colors.actionPrimary} name="checkmark-circle" size={18} style={styles.tick} />
      ) : null}
    </AppPressable>
  );
}

const useStyles = createStyles(({ colors, radius, spacing }) => ({
  tile: {
    minHeight: 56,
    paddingHorizontal: spacing.space3,
    paddingVertical: spacing.space2,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.lg,
    backgroundColor: surfaceColors.card,
  },
  checked: { borderColor: colors.primary, backgroundColor: surfaceColors.selected },
  tick: { position: 'absolute', top: spacing.space1, right: spacing.space1 },
}));
