import { useEffect, useRef } from 'react';
import { Platform, View, type ViewProps } from 'react-native';

import { moveFocusTo } from '@/platform/attention';

interface StepProps extends ViewProps {
  /** Identifies the current step. */
  name: string | number;
}

/**
 * Contains the current step of a page with several steps. When the step changes, the focus moves to
 * the start of the new one. For that the pressed button must go, even if a similar one takes its
 * place: give it a `key`. Otherwise a screen reader stays on it, and a second press hits an action
 * that was never read.
 */
export function Step({ name, ...view }: StepProps) {
  const container = useRef<View>(null);
  const shown = useRef(name);
  useEffect(() => {
    if (shown.current !== name && container.current) moveFocusTo(container.current);
    shown.current = name;
  }, [name]);
  return (
    <View {...view} ref={container} collapsable={false} {...(Platform.OS === 'web' && FOCUSABLE)} />
  );
}

const FOCUSABLE = { tabIndex: -1 } as const;
