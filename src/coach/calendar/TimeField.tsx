import { View } from 'react-native';

import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { AppPressable } from '@/ui/controls/AppPressable';
import { createStyles } from '@/ui/createStyles';
import { surfaceColors, toneColors, useTheme } from '@/ui/theme';

interface TimeFieldProps {
  label: string;
  time: string;
  /** Highlights the field whose time is being chosen, if both fields stay visible. */
  active?: boolean | undefined;
  onPress: () => void;
}

/** The start or end time of a range. */
export function TimeField({ label, time, active, onPress }: TimeFieldProps) {
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <AppPressable
      aria-label={`${label}: ${time}`}
      aria-selected={active}
      onPress={onPress}
      style={[styles.field, active && styles.active]}
    >
      <AppText style={styles.label} variant="caption">
        {label}
      </AppText>
      <View style={styles.value}>
        <Icon color={colors.textLink} name="time-outline" size={16} />
        <AppText variant="h3">{time}</AppText>
      </View>
    </AppPressable>
  );
}

const useStyles = createStyles(({ colors, radius, spacing }) => ({
  field: {
    flex: 1,
    paddingHorizontal: spacing.space2,
    paddingVertical: spacing.space1,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.md,
    backgroundColor: surfaceColors.card,
  },
  active: { borderColor: colors.actionPrimary, backgroundColor: surfaceColors.selected },
  label: { color: toneColors.neutral.text },
  value: { flexDirection: 'row', alignItems: 'center', gap: spacing.space1 },
}));
