import { DefaultTheme, type Theme } from '@react-navigation/native';
import { useMemo } from 'react';
import { Platform } from 'react-native';

import { surfaceColors, useTheme } from '@/ui/theme';

/** In a browser, headers and tabs would otherwise use a different font than the rest of the app. */
const BROWSER_FONTS: Theme['fonts'] = {
  regular: { fontFamily: 'System', fontWeight: '400' },
  medium: { fontFamily: 'System', fontWeight: '500' },
  bold: { fontFamily: 'System', fontWeight: '600' },
  heavy: { fontFamily: 'System', fontWeight: '700' },
};

/** The app's theme in the navigation library's format, for headers and tabs. */
export function useContainerTheme(): Theme {
  const { colors } = useTheme();
  return useMemo(
    () => ({
      dark: false,
      fonts: Platform.OS === 'web' ? BROWSER_FONTS : DefaultTheme.fonts,
      colors: {
        primary: colors.primary,
        background: colors.pageBackground,
        card: surfaceColors.card,
        text: colors.textPrimary,
        border: colors.border,
        notification: colors.danger,
      },
    }),
    [colors],
  );
}
