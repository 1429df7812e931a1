/*
 * Draws a horizontal bar filled in proportion to a percentage and reports the value to screen
 * readers as one element.
 */
import { View } from 'react-native';

import { clamp } from '@/domain/clamp';

import { createStyles } from '../createStyles';
import { veilColors } from '../theme';

interface ProgressBarProps {
  /** From 0 to 100. */
  percent: number;
  /** The label for screen readers. */
  label: string;
  /**
   * Replaces the fill's theme colour; undefined or an empty string keeps `actionPrimary`.
   */
  color?: string | undefined;
  onDark?: boolean | undefined;
}

export function ProgressBar({ percent, label, color, onDark = false }: ProgressBarProps) {
  const styles = useStyles();
  // Clamped so that the fill stays inside the track: 130 gives "100%". `as const` keeps the
  // percent literal type that a style width needs.
  const width = `${clamp(percent, 0, 100)}%` as const;
  return (
    <View
      accessible
      aria-label={label}
      aria-valuemax={100}
      aria-valuemin={0}
      aria-valuenow={Math.round(percent)}
      role="progressbar"
      style={[styles.track, onDark && styles.onDark]}
    >
      <View style={[styles.fill, { width }, color ? { backgroundColor: color } : null]} />
    </View>
  );
}

const useStyles = createStyles(({ colors, radius }) => ({
  track: { height: 8, borderRadius: radius.full, backgroundColor: colors.border },
  onDark: { backgroundColor: veilColors.onDark },
  fill: { height: 8, borderRadius: radius.full, backgroundColor: colors.actionPrimary },
}));
