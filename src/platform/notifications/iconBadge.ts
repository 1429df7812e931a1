import { setBadgeCountAsync } from 'expo-notifications';

/** Shows a count on the app's icon. */
export async function setIconBadge(count: number): Promise<void> {
  // To Android a 0 means taking all notifications from the tray, whatever they are about. The icon
  // loses its mark with the notifications that were read.
  if (count > 0) await setBadgeCountAsync(count);
}
