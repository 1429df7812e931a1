import { useRef, useState } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent, ScrollViewProps } from 'react-native';

interface Reading {
  contentHeight: number;
  viewportHeight: number;
  offset: number;
}

/** A text that is taller than its window by no more than this counts as completely visible. */
const FIT_MARGIN = 8;
const END_MARGIN = 24;

function isAtEnd({ contentHeight, viewportHeight, offset }: Reading): boolean {
  if (contentHeight <= 0 || viewportHeight <= 0) return false;
  return (
    contentHeight <= viewportHeight + FIT_MARGIN ||
    offset + viewportHeight >= contentHeight - END_MARGIN
  );
}

/** Whether the user has scrolled to the end of a text. Once true, it stays true. */
export function useReadToEnd(): { reachedEnd: boolean; scrollProps: ScrollViewProps } {
  const [reachedEnd, setReachedEnd] = useState(false);
  const reading = useRef<Reading>({ contentHeight: 0, viewportHeight: 0, offset: 0 });

  const note = (change: Partial<Reading>) => {
    Object.assign(reading.current, change);
    if (isAtEnd(reading.current)) setReachedEnd(true);
  };
  const noteOffset = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) =>
    note({ offset: nativeEvent.contentOffset.y });

  return {
    reachedEnd,
    scrollProps: {
      onContentSizeChange: (_, contentHeight) => note({ contentHeight }),
      onLayout: ({ nativeEvent }) => note({ viewportHeight: nativeEvent.layout.height }),
      onScroll: noteOffset,
      onScrollEndDrag: noteOffset,
      onMomentumScrollEnd: noteOffset,
      scrollEventThrottle: 16,
    },
  };
}
