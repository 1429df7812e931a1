import { useEffect, useState } from 'react';
import { Keyboard, useWindowDimensions } from 'react-native';

/**
 * The combined height of the navigation header, the studio's header, and a labelled multi-line
 * field, in the normal text size.
 */
const ROOM_NEEDED = 480;

/**
 * Returns true if the keyboard leaves too little space to see the edited field below the studio's
 * header.
 */
export function useIsCramped(): boolean {
  const { fontScale } = useWindowDimensions();
  const [keyboardTop, setKeyboardTop] = useState(Infinity);
  useEffect(() => {
    const subscriptions = [
      Keyboard.addListener('keyboardDidShow', ({ endCoordinates }) =>
        setKeyboardTop(endCoordinates.screenY),
      ),
      Keyboard.addListener('keyboardDidHide', () => setKeyboardTop(Infinity)),
    ];
    return () => subscriptions.forEach((subscription) => subscription.remove());
  }, []);
  return keyboardTop < ROOM_NEEDED * fontScale;
}
