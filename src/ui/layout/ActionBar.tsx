import type { ComponentProps } from 'react';

import { createStyles } from '../createStyles';
import { surfaceColors } from '../theme';
import { FootBar } from './FootBar';

/**
 * The bar for a page's main button. It stays below the scrolling content, so that the button is
 * always visible.
 */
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
