import type { ViewProps } from 'react-native';

/**
 * An animation through several values, with equal time for each segment. Pass the same object on
 * every render.
 */
export interface Motion {
  property: 'opacity' | 'translateX' | 'translateY';
  values: readonly [number, number, ...number[]];
  legMs: number;
  pace: 'sine-in-out' | 'cubic-in-out' | 'cubic-out';
  /** Repeats the animation for ever. */
  loops?: boolean;
  /** The fixed value to show when the system asks for reduced motion. */
  still: number;
}

export interface MovingViewProps extends ViewProps {
  /** Without it the view does not move. */
  motion: Motion | undefined;
  /** Called when the last value is reached, or at once with reduced motion. */
  onEnd?: (() => void) | undefined;
}
