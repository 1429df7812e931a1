import { HeaderHeightContext } from '@react-navigation/elements';
import { useContext, useImperativeHandle, useRef } from 'react';
import { KeyboardAvoidingView, type ScrollView, StyleSheet } from 'react-native';

import { AppScreen, type AppScreenProps } from './AppScreen';
import { FormScrollContext } from './reveal';

/** A scrolling screen that shrinks for the keyboard, so that its fields can be seen above it. */
export function FormScreen({ ref, ...screen }: AppScreenProps) {
  const scroller = useRef<ScrollView>(null);
  useImperativeHandle<ScrollView | null, ScrollView | null>(ref, () => scroller.current);
  const headerHeight = useContext(HeaderHeightContext) ?? 0;
  return (
    <KeyboardAvoidingView
      behavior="padding"
      keyboardVerticalOffset={headerHeight}
      style={styles.fill}
    >
      <FormScrollContext.Provider value={scroller}>
        <AppScreen {...screen} ref={scroller} />
      </FormScrollContext.Provider>
    </KeyboardAvoidingView>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
