import { setBadgeCountAsync } from 'expo-notifications';

export async function setIconBadge(count: number): Promise<void> {
  // On Android, setting 0 removes all notifications from the tray, whatever they are about. It is
  // not needed, because the badge disappears with the notifications that were read.
  if (count > 0) await setBadgeCountAsync(count);
}
