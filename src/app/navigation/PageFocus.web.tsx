import { useFocusEffect } from '@react-navigation/native';
import { type ReactNode, useCallback, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { moveFocusTo } from '@/platform/attention';

/** Gives the focus to a page that comes to the front: to where it was, if the user was here before. */
export function PageFocus({ children }: { children: ReactNode }) {
  const page = useRef<View>(null);
  const lastFocused = useRef<unknown>(null);
  useFocusEffect(
    useCallback(() => {
      // The page that the app opens with is read from the top, with its header.
      if (!page.current || navigator.userActivation?.hasBeenActive === false) return;
      const last = lastFocused.current;
      // A field would bring up the keyboard of a touch screen.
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
