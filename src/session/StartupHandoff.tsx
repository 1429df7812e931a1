import { type ReactNode, useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';

import { useReducedMotion } from '@/platform/reducedMotion';
import { NATIVE_DRIVER } from '@/ui/nativeDriver';

import { StartupScreen, type StartupScreenProps } from './StartupScreen';

interface StartupHandoffProps extends StartupScreenProps {
  children: ReactNode;
}

/** Lets the start-up screen fade away over the first page. */
export function StartupHandoff({
  children,
  phase = 'navigation',
  previewRole = null,
}: StartupHandoffProps) {
  const reducedMotion = useReducedMotion();
  const [opacity] = useState(() => new Animated.Value(1));
  const [isOver, setIsOver] = useState(false);
  if (reducedMotion && !isOver) setIsOver(true);

  useEffect(() => {
    if (isOver) return undefined;
    const fade = Animated.timing(opacity, {
      toValue: 0,
      duration: 320,
      easing: Easing.out(Easing.cubic),
      useNativeDriver: NATIVE_DRIVER,
    });
    fade.start(({ finished }) => finished && setIsOver(true));
    return () => fade.stop();
  }, [isOver, opacity]);

  return (
    <View style={styles.fill}>
      {children}
      {!isOver && (
        <Animated.View aria-hidden style={[StyleSheet.absoluteFill, styles.curtain, { opacity }]}>
          <StartupScreen phase={phase} previewRole={previewRole} />
        </Animated.View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  curtain: { zIndex: 100 },
});
