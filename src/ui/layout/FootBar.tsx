import { useEffect, useRef } from 'react';
import { View, type ViewProps } from 'react-native';

import { keepToastAbove, reportBarMoved } from '../overlays/AboveBar';
import { usePageInFront } from './usePageInFront';

/** A bar at the bottom of the app, a page or a sheet. Toasts are shown above it. */
export function FootBar(view: Omit<ViewProps, 'onLayout'>) {
  const bar = useRef<View>(null);
  // A bar on a covered page must not move the toast.
  const isInFront = usePageInFront();
  useEffect(
    () => (isInFront && bar.current ? keepToastAbove(bar.current) : undefined),
    [isInFront],
  );
  return <View {...view} ref={bar} onLayout={reportBarMoved} />;
}
