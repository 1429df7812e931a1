import { setBadgeCountAsync } from 'expo-notifications';

let shown = 0;

/** Shows a count on the app's icon. */
export async function setIconBadge(count: number): Promise<void> {
  // To Android a 0 means taking all notifications from the tray, also one that has just arrived.
  if (count === 0 && shown === 0) return;
  shown = count;
  await setBadgeCountAsync(count);
}
