import { Linking } from 'react-native';

import { waitForActiveApp } from './appState';

/** Whether any app on the device can open the URL. A browser always says yes. */
export function canOpenUrl(url: string): Promise<boolean> {
  return Linking.canOpenURL(url);
}

/**
 * Opens the URL outside of the app, once the app is in the foreground: from the background, Android
 * opens nothing and reports no error. Rejects if opening is impossible, which a browser never
 * reports.
 */
export async function openUrl(url: string): Promise<void> {
  await waitForActiveApp();
  await Linking.openURL(url);
}
