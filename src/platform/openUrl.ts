import { Linking } from 'react-native';

/** Whether something on the device can show the address. A browser always says so. */
export function canOpenUrl(url: string): Promise<boolean> {
  return Linking.canOpenURL(url);
}

/** Shows the address outside the app. Fails when nothing can; a browser never tells. */
export async function openUrl(url: string): Promise<void> {
  await Linking.openURL(url);
}
