/*
 * Shows a pulsing bar in the theme's border colour, hidden from screen readers, so the loading
 * state must be announced elsewhere.
 */
import { memo } from 'react';
import type { DimensionValue, StyleProp, ViewStyle } from 'react-native';

import { createStyles } from '../createStyles';
import type { Motion } from '../motion/motion';
import { MovingView } from '../motion/MovingView';
import { useTheme } from '../theme';

/**
 * Starts and ends at 0.4, so that the loop repeats without a jump in opacity.
 */
const PULSE: Motion = {
  property: 'opacity',
  values: [0.4, 1, 0.4],
  legMs: 700,
  pace: 'sine-in-out',
  loops: true,
  still: 0.7,
};

interface SkeletonProps {
  width?: DimensionValue | undefined;
  height?: DimensionValue | undefined;
  /**
   * Zero gives square corners; only a missing radius falls back to the theme's `sm`.
   */
  radius?: number | undefined;
  /**
   * Applied last, so it overrides width, height and radius.
   */
  style?: StyleProp<ViewStyle>;
}

/** A placeholder for a text or picture that is loading. */
export const Skeleton = memo(function Skeleton({
  width = '100%',
  height = 16,
  radius,
  style,
}: SkeletonProps) {
  const theme = useTheme();
  const styles = useStyles();
  return (
    <MovingView
      aria-hidden
      motion={PULSE}
      style={[styles.bar, { width, height, borderRadius: radius ?? theme.radius.sm }, style]}
    />
  );
});

const useStyles = createStyles(({ colors }) => ({ bar: { backgroundColor: colors.border } }));
