import {
  type ImageStyle,
  Platform,
  StyleSheet,
  type TextStyle,
  type ViewStyle,
} from 'react-native';

import { type Theme, useTheme } from './theme';

type Sheet = Record<string, ViewStyle | TextStyle | ImageStyle>;

/** Rejects misspelt properties, which type inference alone accepts. */
type Known<Styles> = {
  [Name in keyof Styles]: Record<
    Exclude<keyof Styles[Name], keyof (TextStyle & ImageStyle)>,
    never
  >;
};

/** Browsers ignore `elevation`, so they get a similar shadow. */
function withBrowserShadows<Styles extends Sheet>(styles: Styles): Styles {
  const entries = Object.entries(styles).map(([name, style]) => {
    const height = 'elevation' in style ? style.elevation : undefined;
    if (!height) return [name, style];
    const boxShadow = `0 ${height / 2}px ${height * 2}px rgba(15, 23, 42, 0.12)`;
    return [name, { boxShadow, ...style }];
  });
  return Object.fromEntries(entries);
}

/**
 * Creates the hook that returns a component's style sheet. The sheet is built from the theme once
 * for each component type, not for each instance.
 */
export function createStyles<Styles extends Sheet>(
  build: (theme: Theme) => Styles & Known<Styles>,
): () => Styles {
  const sheets = new WeakMap<Theme, Styles>();
  return function useStyles() {
    const theme = useTheme();
    const known = sheets.get(theme);
    if (known) return known;
    const styles = build(theme);
    const sheet = StyleSheet.create(Platform.OS === 'web' ? withBrowserShadows(styles) : styles);
    sheets.set(theme, sheet);
    return sheet;
  };
}
