/*
 * Clears one order's notifications in two separate places, the device's tray and the server, whose
 * response also supplies the new badge count.
 */
import { fieldsOf } from '@/domain/fields';
import { push } from '@/platform/notifications/push';

import { setNotificationBadge } from './notificationBadgeStore';
import { markNotificationFlowRead } from './notificationCenterApi';
import { sessionOwner } from './push/authenticatedPushApi';

/** Marks an order's notifications as read, and removes them from the tray. */
export async function markOrderNotificationsRead(orderId: string): Promise<void> {
  // Not awaited, so the tray is tidied even without a session, and a rejection here does not stop
  // the request below.
  push
    .shown()
    .then((all) => push.dismiss(all.filter(({ data }) => fieldsOf(data).order_id === orderId)))
    .catch(() => undefined);
  const owner = await sessionOwner();
  if (!owner.ok) return;
  const result = await markNotificationFlowRead(`order:${orderId}`);
  if (result.ok) setNotificationBadge(owner.data, result.unreadCount);
}
