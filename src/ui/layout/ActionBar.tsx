import { useEffect, useRef } from 'react';
import { View, type ViewProps } from 'react-native';

import { createStyles } from '../createStyles';
import { keepToastAbove, tellBarMoved } from '../overlays/AboveBar';
import { surfaceColors } from '../theme';
import { usePageInFront } from './usePageInFront';

/** Returns the bar's ref. Behind another page a bar is in no toast's way. */
function useToastClearance() {
  const bar = useRef<View>(null);
  const isInFront = usePageInFront();
  useEffect(
    () => (isInFront && bar.current ? keepToastAbove(bar.current) : undefined),
    [isInFront],
  );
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
