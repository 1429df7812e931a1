import type { ReactNode, Ref } from 'react';
import { Platform, type ScrollView } from 'react-native';

import { createStyles } from '@/ui/createStyles';
import { RefreshableScrollView } from '@/ui/lists/RefreshableScrollView';

/** What scrolls on a page whose head or foot stays in place. */
export function FormBody({ ref, children }: { ref?: Ref<ScrollView>; children: ReactNode }) {
  const styles = useStyles();
  return (
    <RefreshableScrollView
      ref={ref}
      contentContainerStyle={styles.content}
      // A browser takes any scrolling for a drag, also the one that brings a field into view.
      keyboardDismissMode={Platform.OS === 'web' ? 'none' : 'on-drag'}
      keyboardShouldPersistTaps="handled"
      style={styles.body}
    >
      {children}
    </RefreshableScrollView>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  body: { flex: 1 },
  content: { gap: spacing.space3, padding: spacing.space4 },
}));
