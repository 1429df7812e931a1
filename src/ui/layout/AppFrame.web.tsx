import { type ReactNode, useMemo } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { SafeAreaFrameContext } from 'react-native-safe-area-context';

import { surfaceColors, theme } from '../theme';
import { PHONE_WIDTH, phoneColumn } from './phoneColumn';

// What inline styles cannot say. `:where` keeps these rules weaker than any component's own.
const PAGE_STYLES = `
:where(:focus-visible) { outline: 2px solid ${theme.colors.textLink}; outline-offset: 2px; }
:where(input, textarea, [tabindex="-1"]):focus-visible { outline: none; }
:where([tabindex="0"]:not([role], button)):focus-visible { outline-offset: -2px; }
:where(input) { text-overflow: ellipsis; }
:where(body) { -webkit-tap-highlight-color: transparent; }
`;

/**
 * Stands inside the safe-area provider. In a wide window the app keeps to a phone-wide column in
 * the middle, and `useSafeAreaFrame` gives that column's size, as it gives the screen's on a phone.
 */
export function AppFrame({ children }: { children: ReactNode }) {
  const { width, height } = useWindowDimensions();
  const frame = useMemo(
    () => ({ x: 0, y: 0, width: Math.min(width, PHONE_WIDTH), height }),
    [width, height],
  );
  return (
    <View role="main" style={[phoneColumn.column, styles.page]}>
      <style href="tarnova-page" precedence="default">
        {PAGE_STYLES}
      </style>
      <SafeAreaFrameContext.Provider value={frame}>{children}</SafeAreaFrameContext.Provider>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { overflow: 'hidden', backgroundColor: surfaceColors.card },
});
