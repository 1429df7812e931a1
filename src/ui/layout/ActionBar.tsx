import type { ComponentProps } from 'react';

import { createStyles } from '../createStyles';
import { surfaceColors } from '../theme';
import { FootBar } from './FootBar';

/** Holds a page's main button below what scrolls, so that it is always in reach. */
export function ActionBar({ style, ...view }: ComponentProps<typeof FootBar>) {
  const styles = useStyles();
  return <FootBar {...view} style={[styles.bar, style]} />;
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
