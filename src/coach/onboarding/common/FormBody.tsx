import type { ReactNode, RefObject } from 'react';
import { Platform, type ScrollView } from 'react-native';

import { createStyles } from '@/ui/createStyles';
import { FormScrollContext } from '@/ui/layout/reveal';
import { RefreshableScrollView } from '@/ui/lists/RefreshableScrollView';

interface FormBodyProps {
  ref?: RefObject<ScrollView | null>;
  children: ReactNode;
}

/** The scrollable part of a page with a fixed header or footer. */
export function FormBody({ ref, children }: FormBodyProps) {
  const styles = useStyles();
  return (
    <RefreshableScrollView
      ref={ref}
      contentContainerStyle={styles.content}
      // Browsers also treat scrolling by code as a drag, which would dismiss the keyboard right
      // after focusing a field.
      keyboardDismissMode={Platform.OS === 'web' ? 'none' : 'on-drag'}
      keyboardShouldPersistTaps="handled"
      style={styles.body}
    >
      <FormScrollContext.Provider value={ref ?? null}>{children}</FormScrollContext.Provider>
    </RefreshableScrollView>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  body: { flex: 1 },
  content: { gap: spacing.space3, padding: spacing.space4 },
}));
