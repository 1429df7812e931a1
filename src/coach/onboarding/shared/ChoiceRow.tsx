import type { ReactNode } from 'react';
import { View } from 'react-native';

import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { AppPressable } from '@/ui/controls/AppPressable';
import { createStyles } from '@/ui/createStyles';
import { surfaceColors, toneColors, useTheme } from '@/ui/theme';

export function ChoiceMark({ selected }: { selected: boolean }) {
  const { colors } = useTheme();
  return (
    <Icon
      color={selected ? colors.primary : colors.controlBoundary}
      name={selected ? 'checkmark-circle' : 'ellipse-outline'}
      size={22}
    />
  );
}

interface ChoiceRowProps {
  role: 'radio' | 'checkbox';
  /** An icon, a flag or a badge. */
  leading: ReactNode;
  title: string;
  /** Shown next to the title. */
  badge?: ReactNode;
  subtitle?: string | undefined;
  selected: boolean;
  disabled?: boolean | undefined;
  onPress: () => void;
  /** Shown below the row, inside the same border. */
  children?: ReactNode;
}

/** An option that needs more explanation than a label. */
export function ChoiceRow({
  role,
  leading,
  title,
  badge,
  subtitle,
  selected,
  disabled = false,
  onPress,
  children,
}: ChoiceRowProps) {
  const styles = useStyles();
  return (
    <AppPressable
      aria-checked={selected}
      disabled={disabled}
      onPress={() => onPress()}
      role={role}
      style={[styles.frame, selected && styles.selected]}
    >
      <View style={styles.row}>
        <View aria-hidden>{leading}</View>
        <View style={styles.texts}>
          <View style={styles.titleLine}>
            <AppText style={styles.title} variant="h3">
              {title}
            </AppText>
            {badge}
          </View>
          {subtitle ? (
            <AppText style={styles.subtitle} variant="caption">
              {subtitle}
            </AppText>
          ) : null}
        </View>
        <ChoiceMark selected={selected} />
      </View>
      {children}
    </AppPressable>
  );
}

const useStyles = createStyles(({ colors, radius, spacing }) => ({
  frame: {
    minHeight: 54,
    gap: spacing.space2,
    paddingHorizontal: spacing.space3,
    paddingVertical: spacing.space2,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.lg,
    backgroundColor: surfaceColors.card,
  },
  selected: { borderColor: colors.primary, backgroundColor: surfaceColors.selected },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.space3 },
  texts: { flex: 1 },
  titleLine: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: spacing.space2,
  },
  title: { flexShrink: 1 },
  subtitle: { color: toneColors.neutral.text },
}));
