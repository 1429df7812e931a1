import type { ReactNode } from 'react';

import { createStyles } from '@/ui/createStyles';
import { RefreshableScrollView } from '@/ui/lists/RefreshableScrollView';

/** The scrollable part of a page with fixed buttons at the bottom. */
export function CardsPage({ children }: { children: ReactNode }) {
  const styles = useStyles();
  return (
    <RefreshableScrollView
      contentContainerStyle={styles.cards}
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
    >
      {children}
    </RefreshableScrollView>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  cards: { gap: spacing.space3, padding: spacing.space4 },
}));
