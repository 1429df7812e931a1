import { View, type ViewProps } from 'react-native';

import { createStyles } from '../createStyles';
import { surfaceColors } from '../theme';

/** Holds a page's main button below what scrolls, so that it is always in reach. */
export function ActionBar({ style, ...view }: ViewProps) {
  const styles = useStyles();
  return <View {...view} style={[styles.bar, style]} />;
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
