import { View } from 'react-native';

import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { createStyles } from '@/ui/createStyles';
import { toneColors, useTheme } from '@/ui/theme';

/** One of a row of steps: ticked when it lies behind, else numbered. */
export function StepDot({ index, current }: { index: number; current: number }) {
  const { colors } = useTheme();
  const styles = useStyles();
  if (index < current) {
    return (
      <View style={[styles.dot, styles.done]}>
        <Icon color={colors.textOnPrimary} name="checkmark" size={15} />
      </View>
    );
  }
  const isCurrent = index === current;
  return (
    <View style={[styles.dot, isCurrent && styles.current]}>
      <AppText style={[styles.number, isCurrent && styles.currentNumber]} variant="caption">
        {index + 1}
      </AppText>
    </View>
  );
}

const useStyles = createStyles(({ colors, radius }) => ({
  dot: {
    minWidth: 24,
    minHeight: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.full,
    backgroundColor: colors.border,
  },
  done: { backgroundColor: colors.success },
  current: { backgroundColor: colors.actionPrimary },
  number: { color: toneColors.neutral.text, fontWeight: '700' },
  currentNumber: { color: colors.textOnPrimary },
}));
