import { type ReactNode, useMemo } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { SafeAreaFrameContext } from 'react-native-safe-area-context';

import { surfaceColors, theme } from '../theme';
import { PHONE_WIDTH, phoneColumn } from './phoneColumn';

// Rules that inline styles cannot express. `:where` gives them less weight than any component's own
// styles.
const PAGE_STYLES = `
:where(:focus-visible) { outline: 2px solid ${theme.colors.textLink}; outline-offset: 2px; }
:where(input, textarea, [tabindex="-1"]):focus-visible { outline: none; }
:where([tabindex="0"]:not([role], button)):focus-visible { outline-offset: -2px; }
:where(input) { text-overflow: ellipsis; }
:where(body) { -webkit-tap-highlight-color: transparent; }
`;

/**
 * Limits the app to a phone-wide column in the middle of a wide window, and makes
 * `useSafeAreaFrame` return the size of that column. It must be inside the safe-area provider.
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
