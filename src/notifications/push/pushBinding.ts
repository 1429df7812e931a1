/*
 * Ties one user to the device's push events, a periodic refresh and the unread badges. Binding
 * first makes the user the owner of both badge stores, then starts a registration and a count sync
 * without waiting for them. The helpers attach listeners and hand back functions that undo this.
 * The returned function runs them in order, and forgets the badge syncs last.
 */
import {
  activateMessageBadgeOwner,
  getMessageBadgeSnapshot,
  subscribeMessageBadge,
} from '@/messaging/messageBadgeStore';
import { push } from '@/platform/notifications/push';
import { createLifecycleScheduler } from '@/runtime/LifecycleScheduler';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';

import {
  activateNotificationBadgeOwner,
  getNotificationBadgeSnapshot,
  subscribeNotificationBadge,
} from '../notificationBadgeStore';
import { forgetBadgeSyncs, syncApplicationBadge } from './badgeSync';
import { registerCurrentToken, syncGrantedPushRegistration } from './deviceRegistration';
import { type Recipient, TapOpener } from './TapOpener';

const TICK_KEY = 'push:registration-and-badge';
const TICK_MS = 300_000;

type End = () => void;

function listenToDevice(recipient: Recipient): End[] {
  const { userId } = recipient;
  const taps = new TapOpener(recipient);
  // Grows with each listener, so if a later call throws, those already attached can still be
  // ended.
  const ends = [() => taps.end()];
  try {
    ends.push(push.showWhileOpen());
    ends.push(push.onTap(taps.open));
    ends.push(push.onReceived(() => void syncApplicationBadge(userId, true)));
    ends.push(push.onTokenChange(() => void registerCurrentToken(userId)));
  } catch {
    // The app continues without push notifications.
  }
  // The tap that launched the app may come from here as well as from `onTap`, so both lead to the
  // same `taps`.
  push.lastTap().then(taps.open, () => undefined);
  return ends;
}

function keepFresh(userId: string): End[] {
  const scheduler = createLifecycleScheduler({ intervalMs: TICK_MS });
  scheduler.setForeground(mobileNetworkRuntime.snapshot().foreground);
  scheduler.subscribe(`${TICK_KEY}:${userId}`, async (tick) => {
    await syncGrantedPushRegistration(userId);
    // The binding may have ended while the registration was running, so the tick is checked again
    // before the counts are requested.
    if (tick.isCurrent()) await syncApplicationBadge(userId);
  });
  const endLifecycle = mobileNetworkRuntime.subscribeLifecycle(TICK_KEY, (foreground) =>
    scheduler.setForeground(foreground),
  );
  return [endLifecycle, () => scheduler.retire()];
}

/** Syncs once everything has been read, which empties the tray. */
function followReading(userId: string): End[] {
  let before = 0;
  const check = () => {
    const badges = [getMessageBadgeSnapshot(), getNotificationBadgeSnapshot()];
    const unread = badges.reduce((sum, { unreadCount }) => sum + unreadCount, 0);
    const isLastRead = before > 0 && unread === 0;
    // Set before the sync, whose new counts may call `check` again: going from 1 to 0 syncs once,
    // and from 0 to 0 does nothing.
    before = unread;
    if (!isLastRead) return;
    push
      .shown()
      .then((shown) => (shown.length > 0 ? syncApplicationBadge(userId, true) : undefined))
      .catch(() => undefined);
  };
  return [subscribeMessageBadge(check), subscribeNotificationBadge(check)];
}

/**
 * Connects the unread counts, the device's registration and notification taps to a user, until the
 * returned function is called.
 */
export function bindPush(recipient: Recipient): End {
  const { userId } = recipient;
  activateNotificationBadgeOwner(userId);
  activateMessageBadgeOwner(userId);
  void syncGrantedPushRegistration(userId);
  void syncApplicationBadge(userId);
  const ends = [
    ...listenToDevice(recipient),
    ...keepFresh(userId),
    ...followReading(userId),
    forgetBadgeSyncs,
  ];
  return () => ends.forEach((end) => end());
}
