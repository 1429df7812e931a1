import { useEffect, useRef } from 'react';
import { Platform, View, type ViewProps } from 'react-native';

import { moveFocusTo } from '@/platform/attention';

interface StepProps extends ViewProps {
  /** Tells the step that shows from the others. */
  name: string | number;
}

/**
 * Holds what a page shows in steps. The button that led on is gone with its step, so that the focus
 * moves to the next one's beginning.
 */
export function Step({ name, ...view }: StepProps) {
  const place = useRef<View>(null);
  const shown = useRef(name);
  useEffect(() => {
    if (shown.current !== name && place.current) moveFocusTo(place.current);
    shown.current = name;
  }, [name]);
  return (
    <View {...view} ref={place} collapsable={false} {...(Platform.OS === 'web' && FOCUSABLE)} />
  );
}

const FOCUSABLE = { tabIndex: -1 } as const;
