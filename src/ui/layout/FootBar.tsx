import { useEffect, useRef } from 'react';
import { View, type ViewProps } from 'react-native';

import { keepToastAbove, tellBarMoved } from '../overlays/AboveBar';
import { usePageInFront } from './usePageInFront';

/** A bar at the foot of the app, of a page or of a sheet. Toasts stand above it. */
export function FootBar(view: Omit<ViewProps, 'onLayout'>) {
  const bar = useRef<View>(null);
  // Behind another page it is in no toast's way.
  const isInFront = usePageInFront();
  useEffect(
    () => (isInFront && bar.current ? keepToastAbove(bar.current) : undefined),
    [isInFront],
  );
  return <View {...view} ref={bar} onLayout={tellBarMoved} />;
}
