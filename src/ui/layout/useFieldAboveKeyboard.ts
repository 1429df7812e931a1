import { type RefObject, useCallback, useEffect, useMemo, useRef } from 'react';
import type { HostInstance, ScrollView } from 'react-native';

import { scrollIntoView } from '@/platform/attention';

export interface BottomSheetHandle {
  /** Takes the target of a text field's focus event, and keeps that field above the keyboard. */
  scrollToFocusedInput: (field: HostInstance) => void;
  /** Lets go of a field, or of whichever is held. */
  clearFocusedInput: (field?: HostInstance) => void;
}

/**
 * Keeps the field being filled in within a sheet's body. The body ends above the keyboard and the
 * sheet's buttons, so call `reveal` whenever it is laid out anew, and whenever its content grows.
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
