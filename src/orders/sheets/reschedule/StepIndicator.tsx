/*
 * Draws a row of dots with captions and highlights the caption of the current step.
 */
import { View } from 'react-native';

import { StepDot } from '@/ui/content/StepDot';
import { createStyles } from '@/ui/createStyles';

import { Caption } from '../../common/Caption';

/** The current step in a row of labels. `step` starts at 1. */
export function StepIndicator({ step, labels }: { step: number; labels: string[] }) {
  const styles = useStyles();
  // `place` counts from 0 but `step` from 1: for step 2, the dots get 1 as `current`, and the
  // caption at place 1 is primary. Labels serve as keys, so they must differ.
  return (
    <View style={styles.steps}>
      {labels.map((label, place) => (
        <View key={label} style={styles.step}>
          <StepDot current={step - 1} index={place} />
          <Caption color={place + 1 === step ? 'primary' : 'textSecondary'}>{label}</Caption>
        </View>
      ))}
    </View>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  steps: { flexDirection: 'row' },
  step: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: spacing.space2 },
}));
