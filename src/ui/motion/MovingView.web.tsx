/*
 * Plays a motion on the view's DOM element with the Web Animations API. The layout effect starts
 * it before the browser paints, and starts it afresh whenever `motion`, `onEnd` or the
 * reduced-motion setting changes, so an `onEnd` created inline would restart it on every render.
 */
import { useLayoutEffect, useRef } from 'react';
import { View } from 'react-native';

import { useReducedMotion } from '@/platform/reducedMotion';

import type { Motion, MovingViewProps } from './motion';

const PACES = {
  'sine-in-out': 'cubic-bezier(0.37, 0, 0.63, 1)',
  'cubic-in-out': 'cubic-bezier(0.65, 0, 0.35, 1)',
  'cubic-out': 'cubic-bezier(0.33, 1, 0.68, 1)',
};

function keyframe({ property, pace }: Motion, value: number): Keyframe {
  const easing = PACES[pace];
  return property === 'opacity'
    ? { opacity: value, easing }
    : { transform: `${property}(${value}px)`, easing };
}

/**
 * The web implementation. It uses the browser's own animations, so no JavaScript runs in each
 * frame.
 */
export function MovingView({ motion, onEnd, ...view }: MovingViewProps) {
  const reducedMotion = useReducedMotion();
  const viewRef = useRef<View>(null);
  useLayoutEffect(() => {
    const element = viewRef.current;
    if (!motion || !(element instanceof HTMLElement)) return undefined;
    // The first value is only the starting point: three values with a `legMs` of 200 make two
    // segments and last 400 ms.
    const { values, legMs, loops, still } = motion;
    const animation = element.animate(
      (reducedMotion ? [still, still] : values).map((value) => keyframe(motion, value)),
      {
        duration: reducedMotion ? 0 : legMs * (values.length - 1),
        iterations: loops && !reducedMotion ? Infinity : 1,
        fill: 'forwards',
      },
    );
    animation.onfinish = onEnd ?? null;
    // Cancelling fires no finish event, so `onEnd` is not called for an interrupted animation.
    return () => animation.cancel();
  }, [motion, onEnd, reducedMotion]);
  return <View ref={viewRef} {...view} />;
}
