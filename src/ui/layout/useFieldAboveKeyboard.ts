import { type RefObject, useCallback, useEffect, useMemo, useRef } from 'react';
import type { HostInstance, ScrollView } from 'react-native';

import { scrollIntoView } from '@/platform/attention';

export interface BottomSheetHandle {
  /** Keeps a text field above the keyboard. Takes the target of the field's focus event. */
  scrollToFocusedInput: (field: HostInstance) => void;
  /** Stops following a field, or any field when none is given. */
  clearFocusedInput: (field?: HostInstance) => void;
}

/**
 * Keeps the focused field visible in a sheet's body. The body ends above the keyboard and the
 * sheet's buttons, so call `reveal` whenever its layout changes or its content grows.
 */
export function useFieldAboveKeyboard(body: RefObject<ScrollView | null>, visible: boolean) {
  const field = useRef<HostInstance | null>(null);

  const reveal = useCallback(() => {
    if (field.current && body.current) scrollIntoView(field.current, body.current, true);
  }, [body]);

  useEffect(() => {
    if (!visible) field.current = null;
  }, [visible]);

  const handle = useMemo<BottomSheetHandle>(
    () => ({
      scrollToFocusedInput: (focused) => {
        field.current = focused;
        reveal();
      },
      clearFocusedInput: (blurred) => {
        if (blurred === undefined || blurred === field.current) field.current = null;
      },
    }),
    [reveal],
  );
  return { handle, reveal };
}
