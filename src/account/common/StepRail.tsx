import { View } from 'react-native';

import { AppText } from '@/ui/content/AppText';
import { StepDot } from '@/ui/content/StepDot';
import { createStyles } from '@/ui/createStyles';

interface StepRailProps {
  active: 1 | 2;
  /** The accessible name. */
  name: string;
  labels?: readonly [string, string];
}

/** Shows the progress through two steps. */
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
      <StepDot current={active - 1} index={0} />
      {labels ? <AppText variant="small">{labels[0]}</AppText> : null}
      <View style={[styles.line, isSecond && styles.reached]} />
      <StepDot current={active - 1} index={1} />
      {labels ? (
        <AppText color={isSecond ? 'textPrimary' : 'textSecondary'} variant="small">
          {labels[1]}
        </AppText>
      ) : null}
    </View>
  );
}

const useStyles = createStyles(({ colors, spacing }) => ({
  rail: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.space2,
  },
  line: { flexShrink: 1, width: 48, height: 2, backgroundColor: colors.border },
  reached: { backgroundColor: colors.success },
}));
