import { type ReactNode, type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { ScrollView } from 'react-native';

import { createStyles } from '../createStyles';
import { KEYBOARD_SCROLLING } from './keyboardScrolling';

interface RailProps {
  ref?: Ref<ScrollView>;
  children: ReactNode;
  /**
   * Scrolls the rail to this share of its length, from 0 to 1, to keep the selected item visible
   * when all items are equally wide.
   */
  place?: number;
}

/** A horizontal row of cards or chips that scrolls up to the edges of the screen. */
export function Rail({ ref, children, place }: RailProps) {
  const styles = useStyles();
  const scroll = useRef<ScrollView>(null);
  useImperativeHandle<ScrollView | null, ScrollView | null>(ref, () => scroll.current);
  const [width, setWidth] = useState(0);
  const [contentWidth, setContentWidth] = useState(0);
  useEffect(() => {
    if (place === undefined) return;
    scroll.current?.scrollTo({ x: Math.max(0, contentWidth - width) * place, animated: false });
  }, [place, width, contentWidth]);
  return (
    <ScrollView
      {...KEYBOARD_SCROLLING}
      {...(place !== undefined && {
        onLayout: ({ nativeEvent }) => setWidth(nativeEvent.layout.width),
        onContentSizeChange: setContentWidth,
      })}
      ref={scroll}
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
  // The vertical padding leaves space for the cards' shadows.
  content: {
    alignItems: 'stretch',
    gap: spacing.space3,
    paddingHorizontal: spacing.space4,
    paddingVertical: spacing.space1,
  },
}));
