import { HeaderHeightContext } from '@react-navigation/elements';
import { useContext } from 'react';
import { KeyboardAvoidingView, StyleSheet } from 'react-native';

import { AppScreen, type AppScreenProps } from './AppScreen';

/** A scrolling screen that shrinks for the keyboard, so that its fields can be seen above it. */
export function FormScreen(screen: AppScreenProps) {
  const headerHeight = useContext(HeaderHeightContext) ?? 0;
  return (
    <KeyboardAvoidingView
      behavior="padding"
      keyboardVerticalOffset={headerHeight}
      style={styles.fill}
    >
      <AppScreen {...screen} />
    </KeyboardAvoidingView>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
