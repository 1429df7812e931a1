import type { ReactNode } from 'react';
import { View } from 'react-native';

import { createStyles } from '@/ui/createStyles';
import { ActionBar } from '@/ui/layout/ActionBar';
import { AppScreen } from '@/ui/layout/AppScreen';

/** A payment's result, with the next actions always visible at the bottom. */
export function ResultPage({ children, actions }: { children: ReactNode; actions: ReactNode }) {
  const styles = useStyles();
  return (
    <View style={styles.page}>
      <AppScreen style={styles.content}>{children}</AppScreen>
      <ActionBar>{actions}</ActionBar>
    </View>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  page: { flex: 1 },
  content: { gap: spacing.space3, paddingVertical: spacing.space4 },
}));
