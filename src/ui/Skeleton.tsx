import { useEffect, useState } from 'react';
import { Animated, type DimensionValue, type StyleProp, type ViewStyle } from 'react-native';

import { useReducedMotion } from '@/platform/reducedMotion';

import { createStyles } from './createStyles';
import { NATIVE_DRIVER } from './nativeDriver';
import { useTheme } from './theme';

const FAINT = 0.4;
const STILL = 0.7;
const LEG_MS = 700;

interface SkeletonProps {
  width?: DimensionValue | undefined;
  height?: DimensionValue | undefined;
  radius?: number | undefined;
  style?: StyleProp<ViewStyle>;
}

/** Stands where a text or a picture will be. */
export function Skeleton({ width = '100%', height = 16, radius, style }: SkeletonProps) {
  const theme = useTheme();
  const styles = useStyles();
  const reducedMotion = useReducedMotion();
  const [opacity] = useState(() => new Animated.Value(FAINT));

  useEffect(() => {
    if (reducedMotion) {
      opacity.setValue(STILL);
      return undefined;
    }
    opacity.setValue(FAINT);
    const leg = (toValue: number) =>
      Animated.timing(opacity, { toValue, duration: LEG_MS, useNativeDriver: NATIVE_DRIVER });
    const pulse = Animated.loop(Animated.sequence([leg(1), leg(FAINT)]));
    pulse.start();
    return () => pulse.stop();
  }, [opacity, reducedMotion]);

  return (
    <Animated.View
      aria-hidden
      style={[
        styles.bar,
        { width, height, borderRadius: radius ?? theme.radius.sm, opacity },
        style,
      ]}
    />
  );
}

const useStyles = createStyles(({ colors }) => ({ bar: { backgroundColor: colors.border } }));
