import { StyleSheet } from 'react-native';

import { AppText } from '@/ui/content/AppText';

/** The space that the tab bar leaves free at each side of a tab. */
const TAB_PADDING = 5;

/** Takes a tab's whole width, and grows with the user's text size as far as that has room for it. */
export function TabLabel({ color, children }: { color: string; children: string }) {
  return (
    <AppText maxFontSizeMultiplier={1.2} numberOfLines={1} style={[styles.label, { color }]}>
      {children}
    </AppText>
  );
}

const styles = StyleSheet.create({
  label: {
    alignSelf: 'stretch',
    marginHorizontal: -TAB_PADDING,
    // A browser would keep a text of one line within the tab's padding.
    maxWidth: '200%',
    fontSize: 11,
    fontWeight: '500',
    lineHeight: 16,
    textAlign: 'center',
  },
});
