import { waitForActiveApp } from '@/platform/appState';
import { push } from '@/platform/notifications/push';
import { type ApiFailure, apiFailure } from '@/runtime/network/apiClient';

import { authenticatedPushApi } from './authenticatedPushApi';
import { registerCurrentToken } from './deviceRegistration';
import {
  ensureAndroidPrivateChannels,
  getPushPermissionState,
  type PushPermissionState,
} from './pushPermission';

type EnablePushResult = ({ ok: true } | ApiFailure) & { permission: PushPermissionState };

async function obtainPermission(): Promise<boolean> {
  const { granted, canAskAgain } = await push.readPermission();
  if (granted || !canAskAgain) return granted;
  const result = await push.requestPermission();
  // The result arrives before the app is in the foreground again, and that return aborts running
  // requests.
  await waitForActiveApp();
  return result.granted;
}

/**
 * Asks for the permission if possible, enables push on the server and registers the device. Throws
 * if the system cannot ask.
 */
export async function enablePushNotifications(): Promise<EnablePushResult> {
  try {
    // Android shows its permission dialog only for apps that have a notification channel.
    await ensureAndroidPrivateChannels();
  } catch {
    return { ...apiFailure('private_channel_initialization_failed'), permission: 'unavailable' };
  }
  if (!(await obtainPermission())) {
    const permission = await getPushPermissionState();
    return { ...apiFailure('permission_not_granted'), permission };
  }

  const permission = 'granted';
  const enabled = await authenticatedPushApi('/api/mobile/account/notification-preferences', {
    method: 'PATCH',
    body: { pushEnabled: true },
  });
  if (!enabled.ok) return { ...enabled, permission };
  const registered = await registerCurrentToken(undefined, { force: true });
  return registered.ok ? { ok: true, permission } : { ...registered, permission };
}
