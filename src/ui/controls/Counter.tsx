import { type StyleProp, View, type ViewStyle } from 'react-native';

import { AppText } from '../content/AppText';
import { createStyles } from '../createStyles';
import { surfaceColors, useTheme } from '../theme';
import { IconButton } from './IconButton';

interface CounterProps {
  label: string;
  hint?: string | undefined;
  value: number;
  min: number;
  max: number;
  /** The labels of the two buttons for screen readers. */
  decreaseLabel: string;
  increaseLabel: string;
  onChange: (value: number) => void;
  style?: StyleProp<ViewStyle>;
}

/** A small whole number with buttons to increase and decrease it. */
export function Counter(counter: CounterProps) {
  const { label, hint, value, min, max, onChange } = counter;
  const { colors } = useTheme();
  const styles = useStyles();
  const button = { color: colors.textLink, style: styles.button };
  return (
    <View style={[styles.row, counter.style]}>
      <View style={styles.texts}>
        <AppText variant="h3">{label}</AppText>
        {hint ? (
          <AppText color="textSecondary" variant="caption">
            {hint}
          </AppText>
        ) : null}
      </View>
      <IconButton
        {...button}
        disabled={value <= min}
        icon="remove"
        label={counter.decreaseLabel}
        onPress={() => onChange(Math.max(min, value - 1))}
      />
      <View aria-live="polite">
        <AppText style={styles.value} variant="h2">
          {value}
        </AppText>
      </View>
      <IconButton
        {...button}
        disabled={value >= max}
        icon="add"
        label={counter.increaseLabel}
        onPress={() => onChange(Math.min(max, value + 1))}
      />
    </View>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.space1 },
  texts: { flex: 1 },
  button: { backgroundColor: surfaceColors.selected },
  value: { minWidth: 28, textAlign: 'center', fontVariant: ['tabular-nums'] },
}));
