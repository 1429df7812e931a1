import type { ReactNode } from 'react';
import { View } from 'react-native';

import { Icon } from '@/ui/content/Icon';
import { AppPressable, type AppPressableProps } from '@/ui/controls/AppPressable';
import { createStyles } from '@/ui/createStyles';
import { useTheme } from '@/ui/theme';

interface ScheduleSlotRowProps extends Omit<AppPressableProps, 'children' | 'style'> {
  /** The colour for the slot's status. */
  mark: string;
  children: ReactNode;
}

/** The container of a slot in an agenda. Pressing it opens the slot's details. */
export function ScheduleSlotRow({ mark, children, ...pressable }: ScheduleSlotRowProps) {
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <AppPressable {...pressable} style={styles.row}>
      <View style={[styles.bar, { backgroundColor: mark }]} />
      {children}
      <Icon color={colors.textSecondary} name="chevron-forward" size={16} />
    </AppPressable>
  );
}

const useStyles = createStyles(({ radius, spacing }) => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.space2 },
  bar: { alignSelf: 'stretch', width: 4, marginVertical: 2, borderRadius: radius.full },
}));
