import { type ReactNode, useCallback, useEffect, useRef, useState } from 'react';
import { View } from 'react-native';

import { heldState, useHeldState } from '@/runtime/heldState';

/** How far above the page's end a toast stands, and how far above a bar at least. */
export const TOAST_MARGIN = 40;
const GAP = 12;

const inFront = heldState<{ bars: readonly View[] }>({ bars: [] });

/** Keeps toasts off a bar until the returned function is called. */
export function keepToastAbove(bar: View): () => void {
  inFront.change({ bars: [...inFront.read().bars, bar] });
  return () => inFront.change({ bars: inFront.read().bars.filter((other) => other !== bar) });
}

/** A bar grows with what it says, and rises with the keyboard. */
export const tellBarMoved = () => inFront.change({});

/** Lifts a toast above the highest bar, whose button it often asks to press again. */
export function AboveBar({ children }: { children: ReactNode }) {
  const page = useHeldState(inFront);
  const stand = useRef<View>(null);
  const [lift, setLift] = useState(0);

  const measure = useCallback(() => {
    stand.current?.measureInWindow((_x, top, _width, height) => {
      let highest = 0;
      for (const bar of page.bars) {
        bar.measureInWindow((_left, barTop, _barWidth, barHeight) => {
          // A bar that is not laid out stands nowhere.
          if (barHeight === 0) return;
          highest = Math.max(highest, Math.round(top + height - TOAST_MARGIN + GAP - barTop));
          setLift(highest);
        });
      }
    });
  }, [page]);
  useEffect(measure, [measure]);

  return (
    <View
      ref={stand}
      collapsable={false}
      onLayout={measure}
      style={{ maxWidth: '100%', paddingBottom: page.bars.length > 0 ? lift : 0 }}
    >
      {children}
    </View>
  );
}
