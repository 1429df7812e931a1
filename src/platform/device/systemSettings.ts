import { Linking } from 'react-native';

/** Opens the app's page of the system settings; gives whether it could. A browser never can. */
export async function openSystemSettings(): Promise<boolean> {
  try {
    await Linking.openSettings();
    return true;
  } catch {
    return false;
  }
}
