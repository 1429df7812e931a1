import type { ViewProps } from 'react-native';

import { Card } from '@/ui/content/Card';
import { createStyles } from '@/ui/createStyles';

/** One entry in the list of an `OverviewPage`, with its parts side by side. */
export function ListCard(view: ViewProps) {
  const styles = useStyles();
  return <Card {...view} style={styles.card} />;
}

const useStyles = createStyles(({ spacing }) => ({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    marginBottom: spacing.space2,
    padding: spacing.space3,
  },
}));
