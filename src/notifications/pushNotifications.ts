import { useEffect } from 'react';

import { clearMessageBadge } from '@/messaging/messageBadgeStore';
import { push } from '@/platform/notifications/push';
import type { ApiResult } from '@/runtime/network/apiClient';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';

import { clearNotificationBadge } from './notificationBadgeStore';
import { releaseDevice, unregisterDevice } from './push/deviceRegistration';
import { bindPush } from './push/pushBinding';
import { forgetLastTap } from './push/TapOpener';

export { hasPendingPushNavigation } from './push/handledTaps';

/**
 * Connects push notifications and the unread counts to the signed-in user while the tabs are shown.
 */
export function usePushNotifications(userId: string | undefined, role: string | null): void {
  useEffect(() => {
    if (userId) return bindPush({ userId, role });
    clearNotificationBadge();
    clearMessageBadge();
    void releaseDevice();
    return mobileNetworkRuntime.subscribeForeground('push:release', releaseDevice);
  }, [userId, role]);
}

/**
 * Called when the user signs out. Even if the server cannot be reached, the device no longer shows
 * the user's notifications.
 */
export async function unregisterCurrentPushDevice(userId: string): Promise<ApiResult<unknown>> {
  const clearTray = () => push.clearTray().catch(() => undefined);
  // On a slow connection, the app may be closed before the server responds.
  void clearTray();
  const result = await unregisterDevice(userId);
  void forgetLastTap();
  // More notifications may have arrived meanwhile.
  void clearTray();
  clearNotificationBadge(userId);
  return result;
}
