import { View } from 'react-native';

import { createStyles } from '@/ui/createStyles';

import { Caption } from '../../kit/Caption';

/** `step` is counted from 1. */
export function StepIndicator({ step, labels }: { step: number; labels: string[] }) {
  const styles = useStyles();
  return (
    <View style={styles.steps}>
      {labels.map((label, place) => {
        const isReached = place < step;
        return (
          <View key={label} style={styles.step}>
            <View style={[styles.dot, isReached && styles.reached]}>
              <Caption style={isReached && styles.reachedNumber}>{place + 1}</Caption>
            </View>
            <Caption color={place + 1 === step ? 'primary' : 'textSecondary'}>{label}</Caption>
          </View>
        );
      })}
    </View>
  );
}

const useStyles = createStyles(({ colors, radius, spacing }) => ({
  steps: { flexDirection: 'row' },
  step: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: spacing.space2 },
  dot: {
    minWidth: 22,
    minHeight: 22,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.full,
  },
  reached: { borderColor: colors.actionPrimary, backgroundColor: colors.actionPrimary },
  reachedNumber: { color: colors.textOnPrimary, fontWeight: '700' },
}));
