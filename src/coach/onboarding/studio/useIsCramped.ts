import { useEffect, useState } from 'react';
import { Keyboard } from 'react-native';

/**
 * The combined height of the navigation header, the studio's header, and a labelled multi-line
 * field.
 */
const ROOM_NEEDED = 480;

/**
 * Returns true if the keyboard leaves too little space to see the edited field below the studio's
 * header.
 */
export function useIsCramped(): boolean {
  const [isCramped, setCramped] = useState(false);
  useEffect(() => {
    const subscriptions = [
      Keyboard.addListener('keyboardDidShow', ({ endCoordinates }) =>
        setCramped(endCoordinates.screenY < ROOM_NEEDED),
      ),
      Keyboard.addListener('keyboardDidHide', () => setCramped(false)),
    ];
    return () => subscriptions.forEach((subscription) => subscription.remove());
  }, []);
  return isCramped;
}
