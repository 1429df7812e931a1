import { Linking } from 'react-native';

/** Whether any app on the device can open the URL. A browser always says yes. */
export function canOpenUrl(url: string): Promise<boolean> {
  return Linking.canOpenURL(url);
}

/**
 * Opens the URL outside of the app. Rejects if that is impossible, which a browser never reports.
 */
export async function openUrl(url: string): Promise<void> {
  await Linking.openURL(url);
}
