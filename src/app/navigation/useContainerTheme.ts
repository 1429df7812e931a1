import { DefaultTheme, type Theme } from '@react-navigation/native';
import { useMemo } from 'react';
import { Platform } from 'react-native';

import { surfaceColors, useTheme } from '@/ui/theme';

/** In a browser headers and tabs would otherwise have another font than all other texts. */
const BROWSER_FONTS: Theme['fonts'] = {
  regular: { fontFamily: 'System', fontWeight: '400' },
  medium: { fontFamily: 'System', fontWeight: '500' },
  bold: { fontFamily: 'System', fontWeight: '600' },
  heavy: { fontFamily: 'System', fontWeight: '700' },
};

/** The app's look, as headers and tabs take it. */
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
