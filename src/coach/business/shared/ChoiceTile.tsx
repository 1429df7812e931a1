import type { ReactNode } from 'react';

import { AppPressable } from '@/ui/controls/AppPressable';
import { createStyles } from '@/ui/createStyles';
import { surfaceColors } from '@/ui/theme';

interface ChoiceTileProps {
  /** The label for screen readers. */
  label: string;
  active: boolean;
  onPress: () => void;
  children: ReactNode;
}

/** A radio button that fills half a row of an inline `ChoiceGroup`. */
export function ChoiceTile({ label, active, onPress, children }: ChoiceTileProps) {
  const styles = useStyles();
  return (
    <AppPressable
      aria-checked={active}
      aria-label={label}
      onPress={onPress}
      role="radio"
      style={[styles.tile, active && styles.active]}
    >
      {children}
    </AppPressable>
  );
}

const useStyles = createStyles(({ colors, radius, spacing }) => ({
  tile: {
    flexGrow: 1,
    flexBasis: '45%',
    maxWidth: '49%',
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space2,
    padding: spacing.space2,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.lg,
  },
  active: { borderColor: colors.primary, backgroundColor: surfaceColors.selected },
}));
