import type { ViewProps } from 'react-native';

/** A way through values, in legs of equal time. It must stay the same record between drawings. */
export interface Motion {
  property: 'opacity' | 'translateX' | 'translateY';
  values: readonly [number, number, ...number[]];
  legMs: number;
  pace: 'sine-in-out' | 'cubic-in-out' | 'cubic-out';
  /** Goes through the values again and again. */
  loops?: boolean;
  /** The value to stay at when the system asks for less motion. */
  still: number;
}

export interface MovingViewProps extends ViewProps {
  /** Without one the view stands still. */
  motion: Motion | undefined;
  /** Called once the last value is reached, at once where motion is unwanted. */
  onEnd?: (() => void) | undefined;
}
