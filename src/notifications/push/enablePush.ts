import { untilAppIsInFront } from '@/platform/appState';
import { push } from '@/platform/notifications/push';

import { registerCurrentToken } from './deviceRegistration';
import { authenticatedPushApi, type PushFailure } from './pushApi';
import {
  ensureAndroidPrivateChannels,
  getPushPermissionState,
  type PushPermissionState,
} from './pushPermission';

type EnablePushResult = ({ ok: true } | PushFailure) & { permission: PushPermissionState };

async function obtainPermission(): Promise<boolean> {
  const { granted, canAskAgain } = await push.readPermission();
  if (granted || !canAskAgain) return granted;
  const answer = await push.requestPermission();
  // It comes before the app is in front again, and no request outlives that return.
  await untilAppIsInFront();
  return answer.granted;
}

/** Asks if it may, switches push on and registers the device. Throws when the system cannot ask. */
export async function enablePushNotifications(): Promise<EnablePushResult> {
  try {
    // Android asks only for an app that has a channel.
    await ensureAndroidPrivateChannels();
  } catch {
    return { ok: false, permission: 'unavailable', error: 'private_channel_initialization_failed' };
  }
  if (!(await obtainPermission())) {
    const permission = await getPushPermissionState();
    return { ok: false, permission, error: 'permission_not_granted' };
  }

  const permission = 'granted';
  const switchedOn = await authenticatedPushApi('/api/mobile/account/notification-preferences', {
    method: 'PATCH',
    body: JSON.stringify({ pushEnabled: true }),
  });
  if (!switchedOn.ok) return { ...switchedOn, permission };
  const registered = await registerCurrentToken(undefined, { sendsAlways: true });
  return registered.ok ? { ok: true, permission } : { ...registered, permission };
}
