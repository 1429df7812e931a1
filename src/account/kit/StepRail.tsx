import { View } from 'react-native';

import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { createStyles } from '@/ui/createStyles';
import { useTheme } from '@/ui/theme';

export function StepDot({
  number,
  isReached = true,
  isDone = false,
}: {
  number: number;
  isReached?: boolean;
  isDone?: boolean;
}) {
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <View style={[styles.dot, isReached && styles.reached]}>
      {isDone ? (
        <Icon color={colors.textOnPrimary} name="checkmark" size={16} />
      ) : (
        <AppText style={[styles.number, isReached && styles.reachedNumber]} variant="caption">
          {number}
        </AppText>
      )}
    </View>
  );
}

interface StepRailProps {
  active: 1 | 2;
  /** What a screen reader says of it. */
  name: string;
  labels?: readonly [string, string];
}

/** How far a way of two steps has come. */
export function StepRail({ active, name, labels }: StepRailProps) {
  const styles = useStyles();
  const isSecond = active === 2;
  return (
    <View
      accessible
      aria-label={name}
      aria-valuemax={2}
      aria-valuemin={1}
      aria-valuenow={active}
      role="progressbar"
      style={styles.rail}
    >
      <StepDot isDone={isSecond} number={1} />
      {labels ? <AppText variant="small">{labels[0]}</AppText> : null}
      <View style={[styles.line, isSecond && styles.reached]} />
      <StepDot isReached={isSecond} number={2} />
      {labels ? (
        <AppText color={isSecond ? 'textPrimary' : 'textSecondary'} variant="small">
          {labels[1]}
        </AppText>
      ) : null}
    </View>
  );
}

const useStyles = createStyles(({ colors, radius, spacing }) => ({
  rail: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.space2,
  },
  dot: {
    minWidth: 26,
    minHeight: 26,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.full,
    backgroundColor: colors.border,
  },
  line: { flexShrink: 1, width: 48, height: 2, backgroundColor: colors.border },
  reached: { backgroundColor: colors.actionPrimary },
  number: { fontWeight: '700' },
  reachedNumber: { color: colors.textOnPrimary },
}));
