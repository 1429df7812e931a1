import { useFocusEffect } from '@react-navigation/native';
import { type ReactNode, useCallback, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { moveFocusTo } from '@/platform/attention';

/**
 * Moves the focus to the page that is shown: to the last focused element if the user returns to it.
 */
export function PageFocus({ children }: { children: ReactNode }) {
  const page = useRef<View>(null);
  const lastFocused = useRef<unknown>(null);
  useFocusEffect(
    useCallback(() => {
      // Leaves the focus at the top of the document for the app's first page, so that its header is
      // read, too.
      if (!page.current || navigator.userActivation?.hasBeenActive === false) return;
      const last = lastFocused.current;
      // Not for text fields, which would open the keyboard on a touch screen.
      if (last instanceof HTMLElement && last.matches('button, [role="link"]')) {
        last.focus({ preventScroll: true });
      }
      moveFocusTo(page.current);
    }, []),
  );
  return (
    <View
      ref={page}
      onFocus={({ target }) => {
        lastFocused.current = target;
      }}
      style={styles.page}
      tabIndex={-1}
    >
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
