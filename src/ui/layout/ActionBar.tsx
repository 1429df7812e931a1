import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useRef } from 'react';
import { View, type ViewProps } from 'react-native';

import { createStyles } from '../createStyles';
import { keepToastAbove, tellBarMoved } from '../overlays/AboveBar';
import { surfaceColors } from '../theme';

/** Gives the bar's ref. Pages stay mounted behind others, where their bars are in nobody's way. */
function useToastClearance() {
  const bar = useRef<View>(null);
  const navigation = useContext(NavigationContext);
  useEffect(() => {
    let release: (() => void) | undefined;
    const follow = (isInFront: boolean) => {
      release?.();
      release = isInFront && bar.current ? keepToastAbove(bar.current) : undefined;
    };
    follow(navigation?.isFocused() ?? true);
    const subscriptions = [
      navigation?.addListener('focus', () => follow(true)),
      navigation?.addListener('blur', () => follow(false)),
    ];
    return () => {
      subscriptions.forEach((unsubscribe) => unsubscribe?.());
      follow(false);
    };
  }, [navigation]);
  return bar;
}

/** Holds a page's main button below what scrolls, so that it is always in reach. */
export function ActionBar({ style, ...view }: Omit<ViewProps, 'onLayout'>) {
  const styles = useStyles();
  const bar = useToastClearance();
  return <View {...view} ref={bar} onLayout={tellBarMoved} style={[styles.bar, style]} />;
}

const useStyles = createStyles(({ shadows, spacing }) => ({
  bar: {
    gap: spacing.space2,
    paddingHorizontal: spacing.space4,
    paddingVertical: spacing.space3,
    backgroundColor: surfaceColors.card,
    ...shadows.lg,
  },
}));
