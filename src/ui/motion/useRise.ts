/*
 * Moves one animated value between 0, when visible, and `distance`, when hidden. The value is
 * created once and handed to the caller, while an effect starts a new timing whenever its inputs
 * change.
 */
import { useEffect, useRef, useState } from 'react';
import { Animated, Easing } from 'react-native';

import { useReducedMotion } from '@/platform/reducedMotion';

import { NATIVE_DRIVER } from './nativeDriver';

const RISE_MS = 250;

/** The vertical offset of a sheet's panel: it slides up when shown and down when hidden. */
export function useRise(visible: boolean, distance: number): Animated.Value {
  const reducedMotion = useReducedMotion();
  const [offset] = useState(() => new Animated.Value(distance));
  const hasRisen = useRef(false);
  useEffect(() => {
    // A sheet that was never shown must not play a closing slide.
    hasRisen.current ||= visible;
    if (!hasRisen.current) return undefined;
    const move = Animated.timing(offset, {
      toValue: visible ? 0 : distance,
      duration: reducedMotion ? 0 : RISE_MS,
      easing: visible ? Easing.out(Easing.cubic) : Easing.in(Easing.cubic),
      useNativeDriver: NATIVE_DRIVER,
    });
    move.start();
    // Stopping leaves the value where it is, so a reversal continues from there.
    return () => move.stop();
  }, [offset, visible, distance, reducedMotion]);
  return offset;
}
