import { createContext, type RefObject, useContext, useEffect, useRef } from 'react';
import type { ScrollView, View } from 'react-native';

import { scrollIntoView } from '@/platform/attention';
import { useReducedMotion } from '@/platform/reducedMotion';

/** The scroll view of the surrounding form. */
export const FormScrollContext = createContext<RefObject<ScrollView | null> | null>(null);

/**
 * Returns a ref for a view. The surrounding form scrolls to that view whenever `trigger` changes to
 * another text.
 */
export function useRevealed(trigger: string | undefined) {
  const view = useRef<View>(null);
  const form = useContext(FormScrollContext);
  const reducedMotion = useReducedMotion();
  useEffect(() => {
    if (!trigger || !form) return undefined;
    // On a phone the view has its layout only in the next frame.
    const frame = requestAnimationFrame(() => {
      if (view.current && form.current) scrollIntoView(view.current, form.current, !reducedMotion);
    });
    return () => cancelAnimationFrame(frame);
  }, [trigger, form, reducedMotion]);
  return view;
}
