import { type ReactNode, useCallback, useEffect, useRef, useState } from 'react';
import { View } from 'react-native';

import { ObservableState, useObservableState } from '@/runtime/ObservableState';

/** The distance between a toast and the bottom of the page. */
export const TOAST_MARGIN = 40;
const GAP = 12;

const inFront = new ObservableState<{ bars: readonly View[] }>({ bars: [] });

/** Keeps toasts from covering a bar until the returned function is called. */
export function keepToastAbove(bar: View): () => void {
  inFront.change({ bars: [...inFront.read().bars, bar] });
  return () => inFront.change({ bars: inFront.read().bars.filter((other) => other !== bar) });
}

/** Call it on every layout of a bar, which grows with its content and moves with the keyboard. */
export const reportBarMoved = () => inFront.change({});

/**
 * Moves a toast above the highest bar, because the toast often asks to press that bar's button
 * again.
 */
export function AboveBar({ children }: { children: ReactNode }) {
  const page = useObservableState(inFront);
  const container = useRef<View>(null);
  const [lift, setLift] = useState(0);

  const measure = useCallback(() => {
    container.current?.measureInWindow((_x, top, _width, height) => {
      let highest = 0;
      for (const bar of page.bars) {
        bar.measureInWindow((_left, barTop, _barWidth, barHeight) => {
          // A bar without a layout has no position yet.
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
      ref={container}
      collapsable={false}
      onLayout={measure}
      style={{
        maxWidth: '100%',
        pointerEvents: 'box-none',
        paddingBottom: page.bars.length > 0 ? lift : 0,
      }}
    >
      {children}
    </View>
  );
}
