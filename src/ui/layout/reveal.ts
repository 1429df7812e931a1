import { createContext, type RefObject, useContext, useEffect, useRef } from 'react';
import type { ScrollView, View } from 'react-native';

import { scrollIntoView } from '@/platform/attention';
import { useReducedMotion } from '@/platform/reducedMotion';

/** The scroll view of the form that something stands in. */
export const FormScrollContext = createContext<RefObject<ScrollView | null> | null>(null);

/** Gives the ref for a view that its form scrolls to whenever it has something new to say. */
export function useRevealed(news: string | undefined) {
  const view = useRef<View>(null);
  const form = useContext(FormScrollContext);
  const reducedMotion = useReducedMotion();
  useEffect(() => {
    if (!news || !form) return undefined;
    // A phone has laid the view out by the next frame.
    const frame = requestAnimationFrame(() => {
      if (view.current && form.current) scrollIntoView(view.current, form.current, !reducedMotion);
    });
    return () => cancelAnimationFrame(frame);
  }, [news, form, reducedMotion]);
  return view;
}
