import { useImperativeHandle, useRef } from 'react';
import type { ScrollView } from 'react-native';

import { AppScreen, type AppScreenProps } from './AppScreen';
import { FormScrollContext } from './reveal';

/** A scrolling screen that shrinks for the keyboard, so that its fields stay visible above it. */
export function FormScreen({ ref, ...screen }: AppScreenProps) {
  const scroller = useRef<ScrollView>(null);
  useImperativeHandle<ScrollView | null, ScrollView | null>(ref, () => scroller.current);
  return (
    <FormScrollContext.Provider value={scroller}>
      <AppScreen {...screen} ref={scroller} avoidsKeyboard />
    </FormScrollContext.Provider>
  );
}
