import {
  type ImageStyle,
  Platform,
  StyleSheet,
  type TextStyle,
  type ViewStyle,
} from 'react-native';

import { type Theme, useTheme } from './theme';

type Sheet = Record<string, ViewStyle | TextStyle | ImageStyle>;

/** Refuses misspelt properties, which inference alone lets through. */
type Known<Styles> = {
  [Name in keyof Styles]: Record<
    Exclude<keyof Styles[Name], keyof (TextStyle & ImageStyle)>,
    never
  >;
};

/** Browsers know no elevation: they get the shadow that the phone draws for it. */
function withBrowserShadows<Styles extends Sheet>(styles: Styles): Styles {
  const shaded = Object.entries(styles).map(([name, style]) => {
    const height = 'elevation' in style ? style.elevation : undefined;
    if (!height) return [name, style];
    const boxShadow = `0 ${height / 2}px ${height * 2}px rgba(15, 23, 42, 0.12)`;
    return [name, { boxShadow, ...style }];
  });
  return Object.fromEntries(shaded);
}

/**
 * Makes the hook that gives a component its style sheet. The sheet is built from the theme once
 * for each kind of component, however many of them are drawn.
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
