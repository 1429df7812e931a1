import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import { Icon } from '../content/Icon';
import { createStyles } from '../createStyles';
import { surfaceColors, useTheme } from '../theme';
import { AppPressable, type AppPressableProps } from './AppPressable';

interface ChoiceTileProps extends Omit<AppPressableProps, 'children' | 'style' | 'role'> {
  role: 'radio' | 'checkbox';
  checked: boolean;
  /** Marks a checked tile with a tick in its corner. */
  ticked?: boolean | undefined;
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** An option with a frame, for contents that need more room than a row or a chip. */
export function ChoiceTile({ checked, ticked, children, style, ...pressable }: ChoiceTileProps) {
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <AppPressable
      {...pressable}
      aria-checked={checked}
      style={[styles.tile, checked && styles.checked, style]}
    >
      {children}
      {ticked && checked ? (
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
