import { BackHandler, Platform } from 'react-native';

/**
 * Calls the listener first for each back action of the phone; it returns whether it has handled the
 * action.
 */
export function onHardwareBack(listener: () => boolean): () => void {
  if (Platform.OS === 'web') return () => undefined;
  const subscription = BackHandler.addEventListener('hardwareBackPress', listener);
  return () => subscription.remove();
}
