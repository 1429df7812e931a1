/*
 * Draws five stars as a radio group, used both to choose a rating and to show one. It holds no
 * value itself: a press calls `onChange`, and the parent passes the new `value` back.
 */
import { View } from 'react-native';

import { IconButton } from '@/ui/controls/IconButton';
import { createStyles } from '@/ui/createStyles';
import { useTheme } from '@/ui/theme';

interface StarSelectorProps {
  /** The label of the rating. */
  label: string;
  /**
   * Null and undefined both mean unrated: no star is filled or checked.
   */
  value: number | null | undefined;
  /** Without it, the stars are read-only. */
  onChange?: ((stars: number) => void) | undefined;
  /**
   * Smaller stars, packed together instead of spread over the width.
   */
  compact?: boolean;
}

export function StarSelector({ label, value, onChange, compact = false }: StarSelectorProps) {
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <View aria-label={label} role="radiogroup" style={compact ? styles.compact : styles.spread}>
      {[1, 2, 3, 4, 5].map((stars) => {
        // A value of 3 fills stars 1 to 3, but only the third is checked, since a radio group has
        // one choice.
        const isFilled = stars <= (value ?? 0);
        return (
          <IconButton
            key={stars}
            aria-checked={stars === value}
            color={isFilled ? colors.warning : colors.controlBoundary}
            disabled={!onChange}
            icon={isFilled ? 'star' : 'star-outline'}
            label={`${stars}/5`}
            onPress={() => onChange?.(stars)}
            role="radio"
            size={compact ? 28 : 38}
            style={styles.star}
          />
        );
      })}
    </View>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  spread: { flexDirection: 'row', justifyContent: 'space-evenly' },
  compact: { flexDirection: 'row', gap: spacing.space1 },
  // Read-only stars must not look disabled.
  star: { opacity: 1 },
}));
