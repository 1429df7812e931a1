import { isWithinLast } from '@/domain/durations';
import { type Fields, numberOf } from '@/domain/fields';
import { setMessageBadge } from '@/messaging/messageBadgeStore';
import { dismissLateNotifications } from '@/messaging/readNotifications';
import { push } from '@/platform/notifications/push';
import type { PushNotification } from '@/platform/notifications/pushContract';
import { waitForForeground } from '@/runtime/network/foregroundWait';

import { setNotificationBadge } from '../notificationBadgeStore';
import { authenticatedPushApi, sessionOwner } from './authenticatedPushApi';

const PATH = '/api/mobile/account/notification-badge';
const MIN_INTERVAL_MS = 30_000;

/** `isOutdated` if a notification has arrived since the request was sent. */
let inFlight: { ownerId: string; done: Promise<void>; isOutdated: boolean } | undefined;
const lastResponseTimes = new Map<string, number>();

function applyCounts(ownerId: string, { unreadCount, messageUnreadCount }: Fields): void {
  setNotificationBadge(ownerId, unreadCount);
  const messages = numberOf(messageUnreadCount);
  if (messages !== undefined) setMessageBadge(ownerId, messages);
}

/** If nothing is unread, removes everything that was in the tray before the counts were requested. */
function tidyTray(
  { unreadCount, messageUnreadCount }: Fields,
  shownBefore: Promise<PushNotification[]>,
): void {
  const messages = numberOf(messageUnreadCount);
  if (messages === undefined) return;
  dismissLateNotifications(messages);
  if (messages === 0 && unreadCount === 0) shownBefore.then(push.dismiss).catch(() => undefined);
}

/**
 * Fetches both unread counts from the server. Unless forced, does nothing within 30 s of the last
 * response.
 */
export async function syncApplicationBadge(wantedId?: string, force = false): Promise<void> {
  const running = inFlight;
  const owner = await sessionOwner(wantedId);
  if (!owner.ok) return;
  const ownerId = owner.data;
  if (inFlight?.ownerId === ownerId) {
    // A sync that has started since this call includes the new notification.
    if (force && inFlight === running) inFlight.isOutdated = true;
    return inFlight.done;
  }
  const lastResponseTime = lastResponseTimes.get(ownerId) ?? -Infinity;
  if (!force && isWithinLast(MIN_INTERVAL_MS, lastResponseTime)) return;

  const shownBefore = push.shown().catch(() => []);
  const done: Promise<void> = authenticatedPushApi(PATH, {}, ownerId).then((result) => {
    const isOutdated = inFlight?.done === done && inFlight.isOutdated;
    // A sync that was forgotten meanwhile must not delay the first sync of the next user.
    if (inFlight?.done === done) {
      inFlight = undefined;
      lastResponseTimes.set(ownerId, Date.now());
    }
    // This count may lack the new message, whose notification would be removed at a count of 0.
    if (isOutdated) return syncApplicationBadge(ownerId, true);
    if (!result.ok) return undefined;
    applyCounts(ownerId, result.data);
    return tidyTray(result.data, shownBefore);
  });
  inFlight = { ownerId, done, isOutdated: false };
  return done;
}

/** Lets the next sync start at once, whatever has run before. */
export function forgetBadgeSyncs(): void {
  inFlight = undefined;
  lastResponseTimes.clear();
}

export async function markPushNotificationRead(
  notificationId: unknown,
  wantedId?: string,
): Promise<void> {
  if (typeof notificationId !== 'string' || !notificationId) return;
  // A tap is reported before the app is in the foreground, and its return there aborts running
  // requests.
  await waitForForeground(new AbortController().signal);
  const owner = await sessionOwner(wantedId);
  if (!owner.ok) return;
  const request = { method: 'POST', body: { notificationId } };
  const result = await authenticatedPushApi(PATH, request, owner.data);
  if (result.ok) applyCounts(owner.data, result.data);
}
