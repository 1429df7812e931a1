import { View } from 'react-native';

import { createStyles } from '../createStyles';
import { toneColors, useTheme } from '../theme';
import { AppText } from './AppText';
import { Icon } from './Icon';

/** The marker of one step: a tick when it is completed, else its number. */
export function StepDot({ index, current = index }: { index: number; current?: number }) {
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
      <AppText
        maxFontSizeMultiplier={1.3}
        style={[styles.number, isCurrent && styles.currentNumber]}
        variant="caption"
      >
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
