import { Linking } from 'react-native';

/**
 * Opens the app's page in the system settings. Returns whether that was possible, which is never
 * the case in a browser.
 */
export async function openSystemSettings(): Promise<boolean> {
  try {
    await Linking.openSettings();
    return true;
  } catch {
    return false;
  }
}
