import { type RefObject, useCallback, useEffect, useMemo, useRef } from 'react';
import { type HostInstance, Keyboard, Platform, type ScrollView } from 'react-native';

export interface BottomSheetHandle {
  /** Takes the target of a text field's focus event, and keeps that field above the keyboard. */
  scrollToFocusedInput: (field: HostInstance) => void;
  /** Lets go of a field, or of whichever is held. */
  clearFocusedInput: (field?: HostInstance) => void;
}

interface Sheet {
  visible: boolean;
  /** What stays free between the field and the keyboard. */
  margin: number;
  /** The field is brought above the keyboard again whenever this changes. */
  windowKey: string;
}

/** Scrolls a sheet's body so that the field being filled in is not under the keyboard. */
export function useFieldAboveKeyboard(
  body: RefObject<ScrollView | null>,
  { visible, margin, windowKey }: Sheet,
): BottomSheetHandle {
  const field = useRef<HostInstance | null>(null);

  const reveal = useCallback(() => {
    // A browser does this by itself.
    if (!field.current || Platform.OS === 'web') return;
    body.current?.scrollResponderScrollNativeHandleToKeyboard(field.current, margin, true);
  }, [body, margin]);

  useEffect(() => {
    const subscriptions = [
      Keyboard.addListener('keyboardDidShow', reveal),
      Keyboard.addListener('keyboardDidChangeFrame', reveal),
    ];
    return () => subscriptions.forEach((subscription) => subscription.remove());
  }, [reveal]);

  useEffect(() => {
    if (visible) reveal();
    else field.current = null;
  }, [visible, windowKey, reveal]);

  return useMemo(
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
}
