import { useEffect, useState } from 'react';
import { Keyboard } from 'react-native';

/** The navigator's header, the studio's own, and a field of several lines with its label. */
const ROOM_NEEDED = 480;

/** Whether the keyboard leaves too little room to see what is typed below the studio's header. */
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
