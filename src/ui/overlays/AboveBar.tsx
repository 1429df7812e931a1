import { type ReactNode, useCallback, useEffect, useRef, useState } from 'react';
import { View } from 'react-native';

import { heldState, useHeldState } from '@/runtime/heldState';

/** How far above the page's end a toast stands, and how far above a bar at least. */
export const TOAST_MARGIN = 40;
const GAP = 12;

const inFront = heldState<{ bars: readonly View[] }>({ bars: [] });

/** Keeps the toast off a bar at the foot of the page, until the function that it gives is called. */
export function keepToastAbove(bar: View): () => void {
  inFront.change({ bars: [...inFront.read().bars, bar] });
  return () => inFront.change({ bars: inFront.read().bars.filter((other) => other !== bar) });
}

/** A bar grows with what it says, and rises with the keyboard. */
export const tellBarMoved = () => inFront.change({});

/** Lifts a toast above the page's bar, whose button it often asks to press again. */
export function AboveBar({ children }: { children: ReactNode }) {
  const page = useHeldState(inFront);
  const stand = useRef<View>(null);
  const [lift, setLift] = useState(0);

  const measure = useCallback(() => {
    page.bars.at(-1)?.measureInWindow((_left, barTop, _barWidth, barHeight) => {
      stand.current?.measureInWindow((_x, top, _width, height) => {
        const overlap = Math.round(top + height - TOAST_MARGIN + GAP - barTop);
        // A bar that is not laid out stands nowhere.
        setLift(barHeight > 0 ? Math.max(0, overlap) : 0);
      });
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
