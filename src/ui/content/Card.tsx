import { View, type ViewProps } from 'react-native';

import { createStyles } from '../createStyles';
import { cardSurface } from '../theme';

/** A white card on a page, with its children in a column. */
export function Card({ style, ...view }: ViewProps) {
  const styles = useStyles();
  return <View {...view} style={[styles.card, style]} />;
}

const useStyles = createStyles(({ spacing }) => ({
  card: { ...cardSurface, gap: spacing.space3, padding: spacing.space4 },
}));
