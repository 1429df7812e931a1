import { BackHandler, Platform } from 'react-native';

/** Asks the listener first at each back action of the phone; it answers whether it took it. */
export function onHardwareBack(listener: () => boolean): () => void {
  if (Platform.OS === 'web') return () => undefined;
  const subscription = BackHandler.addEventListener('hardwareBackPress', listener);
  return () => subscription.remove();
}
