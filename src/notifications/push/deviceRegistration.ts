import { fieldsOf } from '@/domain/fields';
import { appConfigExtra } from '@/platform/device/appInfo';
import { deviceInfo } from '@/platform/device/deviceInfo';
import { push } from '@/platform/notifications/push';
import { readSessionInTime } from '@/runtime/backend/sessionRead';
import { getMobileAppVersion } from '@/runtime/config/mobileAppVersion';
import { env } from '@/runtime/config/mobileEnv';
import { inTime } from '@/runtime/network/abortSignals';
import { apiFailure, type ApiResult } from '@/runtime/network/apiClient';

import { authenticatedPushApi, sessionOwner, thrownFailure } from './authenticatedPushApi';
import { getPushPermissionState } from './pushPermission';
import {
  isRecentRegistration,
  type PushDevice,
  readOrCreateInstallationId,
  readRegistration,
  registeredUsers,
  removeRegistrations,
  writeRegistration,
} from './storedRegistration';

const PATH = '/api/mobile/account/push-devices';
/** Without Google's services, the request for a token neither succeeds nor fails. */
const TOKEN_DEADLINE_MS = 15_000;

/**
 * A running registration. Callers that share it can change its options while it waits for the
 * token.
 */
interface Attempt {
  readonly ownerId: string;
  force: boolean;
  isCancelled: boolean;
  isSent: boolean;
}

let release: Promise<void> | undefined;
let inFlight: { attempt: Attempt; result: Promise<ApiResult<string>> } | undefined;

/** Rejects if the push service does not respond in time. Many phones have none. */
async function askPushService<Answer>(ask: () => Promise<Answer>): Promise<Answer> {
  const response = await inTime(null, TOKEN_DEADLINE_MS, async () => ({ answer: await ask() }));
  if (!response) throw new Error('push_token_timeout');
  return response.answer;
}

async function describeDevice(): Promise<PushDevice> {
  const installationId = await readOrCreateInstallationId();
  return {
    pushToken: await askPushService(() => push.token(env.buildProjectId)),
    platform: 'android',
    appVersion: getMobileAppVersion() || null,
    deviceName: deviceInfo().name,
    installationId,
  };
}

/**
 * A previous user whose sign-out did not reach the server has received notifications here until
 * now.
 */
async function removePreviousUsers(ownerId: string): Promise<void> {
  const others = await registeredUsers(ownerId);
  await removeRegistrations(others);
  if (others.length > 0) await push.clearTray();
}

async function releaseOnce(): Promise<void> {
  const users = await registeredUsers();
  if (users.length === 0) return;
  // If the session cannot be read, its user may still be signed in.
  const read = await readSessionInTime();
  if (!read.ok || read.session) return;
  await push.clearTray();
  await askPushService(() => push.dropToken());
  await removeRegistrations(users);
}

/**
 * Called while nobody is signed in. If the last sign-out did not reach the server, it still sends
 * that user's notifications, so the device deletes the push token that they are sent to.
 */
export function releaseDevice(): Promise<void> {
  release ??= releaseOnce()
    .catch(() => undefined)
    .finally(() => (release = undefined));
  return release;
}

async function registerCurrentTokenOnce(attempt: Attempt): Promise<ApiResult<string>> {
  const { ownerId } = attempt;
  try {
    // A release that is still running would delete the new user's push token.
    await release;
    const device = await describeDevice();
    const record = await readRegistration(ownerId);
    if (attempt.isCancelled) return apiFailure('missing_session');
    if (attempt.force || !isRecentRegistration(record, device)) {
      // If the response is lost, the server may still send notifications here, so signing out must
      // remove the device.
      await writeRegistration(ownerId, device);
      attempt.isSent = true;
      const request = { method: 'POST', body: device };
      const result = await authenticatedPushApi(PATH, request, ownerId);
      if (!result.ok) return result;
      await writeRegistration(ownerId, device, Date.now());
      await removePreviousUsers(ownerId).catch(() => undefined);
    }
    return { ok: true, data: device.pushToken };
  } catch (thrown) {
    return thrownFailure(thrown, 'push_token_failed');
  } finally {
    if (inFlight?.attempt === attempt) inFlight = undefined;
  }
}

/**
 * Registers this device on the server, and returns its push token. Skips the request if a fresh
 * record exists, unless `force` is set, since the server may have lost the registration.
 */
export async function registerCurrentToken(
  ownerId?: string,
  { force = false } = {},
): Promise<ApiResult<string>> {
  const owner = await sessionOwner(ownerId);
  if (!owner.ok) return owner;
  const { projectId } = fieldsOf(appConfigExtra()?.eas);
  if (projectId !== env.buildProjectId) return apiFailure('resource_identity_invalid');

  if (inFlight?.attempt.ownerId === owner.data) {
    inFlight.attempt.force ||= force;
  } else {
    const attempt = { ownerId: owner.data, force, isCancelled: false, isSent: false };
    inFlight = { attempt, result: registerCurrentTokenOnce(attempt) };
  }
  return inFlight.result;
}

export async function syncGrantedPushRegistration(userId: string): Promise<void> {
  if ((await getPushPermissionState()) === 'granted') await registerCurrentToken(userId);
}

/** Keeps the local record until the server has confirmed the removal. */
export async function unregisterDevice(userId: string): Promise<ApiResult<unknown>> {
  // A registration that is still waiting for its token would register the device again.
  const running = inFlight?.attempt.ownerId === userId ? inFlight.attempt : undefined;
  if (running) {
    running.isCancelled = true;
    inFlight = undefined;
  }
  const record = await readRegistration(userId);
  if (!record) return apiFailure('missing_device_identity');
  const request = { method: 'DELETE', body: record };
  const result = await authenticatedPushApi(PATH, request, userId);
  // A registration that was already sent may reach the server only after the removal. Its record
  // makes the device delete its push token once the user has signed out.
  if (result.ok && !running?.isSent) await removeRegistrations([userId]).catch(() => undefined);
  return result;
}
