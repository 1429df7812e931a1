import { useEffect, useState } from 'react';
import { Animated } from 'react-native';

import { useReducedMotion } from '@/platform/reducedMotion';

/** A value that goes through its steps for as long as it is shown, or rests when motion is unwanted. */
export function useLoopedValue(
  steps: (value: Animated.Value) => Animated.CompositeAnimation,
  restingValue: number,
): Animated.Value {
  const [value] = useState(() => new Animated.Value(0));
  const reducedMotion = useReducedMotion();
  useEffect(() => {
    if (reducedMotion) {
      value.setValue(restingValue);
      return undefined;
    }
    const loop = Animated.loop(steps(value));
    loop.start();
    return () => loop.stop();
  }, [reducedMotion, restingValue, steps, value]);
  return value;
}
