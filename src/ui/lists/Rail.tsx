import type { ReactNode, Ref } from 'react';
import { ScrollView } from 'react-native';

import { createStyles } from '../createStyles';
import { KEYBOARD_SCROLLING } from './keyboardScrolling';

/** Cards or chips side by side, which scroll to the very edges of the screen. */
export function Rail({ ref, children }: { ref?: Ref<ScrollView>; children: ReactNode }) {
  const styles = useStyles();
  return (
    <ScrollView
      {...KEYBOARD_SCROLLING}
      ref={ref}
      contentContainerStyle={styles.content}
      horizontal
      keyboardShouldPersistTaps="handled"
      showsHorizontalScrollIndicator={false}
      style={styles.rail}
    >
      {children}
    </ScrollView>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  rail: { flexGrow: 0, marginHorizontal: -spacing.space4 },
  // Above and below there is room for the cards' shadows.
  content: {
    alignItems: 'stretch',
    gap: spacing.space3,
    paddingHorizontal: spacing.space4,
    paddingVertical: spacing.space1,
  },
}));
