import { StyleSheet } from 'react-native';

import { AppText } from '@/ui/content/AppText';

/** The library's padding at each side of a tab. */
const TAB_PADDING = 5;

/**
 * A label that uses the whole width of its tab and scales with the user's font size up to a limit.
 */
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
    // In a browser a single line is otherwise limited to the width inside the padding.
    maxWidth: '200%',
    fontSize: 11,
    fontWeight: '500',
    lineHeight: 16,
    textAlign: 'center',
  },
});
