/*
 * Lays out a page as a column with equal gaps: an optional introduction, then the children.
 */
import type { ReactNode } from 'react';

import { AppText } from '@/ui/content/AppText';
import { createStyles } from '@/ui/createStyles';
import { AppScreen } from '@/ui/layout/AppScreen';

interface AccountScreenProps {
  introduction?: string | undefined;
  children: ReactNode;
}

/**
 * An empty introduction counts as none, so no blank text adds a gap above the children.
 */
export function AccountScreen({ introduction, children }: AccountScreenProps) {
  const styles = useStyles();
  return (
    <AppScreen style={styles.page}>
      {introduction ? <AppText color="textSecondary">{introduction}</AppText> : null}
      {children}
    </AppScreen>
  );
}

const useStyles = createStyles(({ spacing }) => ({ page: { gap: spacing.space5 } }));
