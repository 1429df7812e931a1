/*
 * Tests the life of a device's push registration: sending it, skipping it while its record is
 * fresh, and removing it on sign-out or once nobody is signed in. Each test sets up a fake device,
 * whose recorded requests and library calls are then checked along with the stored record. Many
 * tests hold back a token or a response with `later`, to place a sign-in or sign-out in the middle
 * of a running registration.
 */
import { keyValueStore } from '@/platform/keyValueStore';
import { readSessionInTime } from '@/runtime/backend/sessionRead';
import { networkFailure } from '@/runtime/network/networkFailure';
import {
  later,
  library,
  lost,
  permission,
  fakePushDevice,
  signInAs,
} from '@/testing/fakePushDevice';

import {
  activateNotificationBadgeOwner,
  getNotificationBadgeSnapshot,
} from '../notificationBadgeStore';
import { unregisterCurrentPushDevice } from '../pushNotifications';
import { registerCurrentToken, releaseDevice } from './deviceRegistration';
import { enablePushNotifications } from './enablePush';
import { getPushPermissionState } from './pushPermission';

jest.mock('@/runtime/network/webApiClient');
jest.mock('@/runtime/backend/sessionRead');
jest.mock('@/runtime/backend/currentSession');

/**
 * Serves both to filter the recorded requests and as the key under which a test replaces the
 * response.
 */
const POST = 'POST push-devices';
const RECORD = '@tarnova/push-registration/v1/ann';
const DAY = 86_400_000;
/**
 * Reads Ann's record only. The text "null" stands in for a missing one, so that parsing yields
 * null.
 */
const stored = async () => JSON.parse((await keyValueStore.getItem(RECORD)) ?? 'null');

// Record ages and the token timeout depend on the clock, so the tests move it by hand.
beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('channels are created again after a failure, but only once after a success', async () => {
  await fakePushDevice();
  library.setNotificationChannelAsync.mockRejectedValueOnce(new Error('No service'));
  expect(await getPushPermissionState()).toBe('unavailable');
  expect(await getPushPermissionState()).toBe('granted');
  // Not granted, but the user may still be asked, hence "undetermined". With false as the second
  // argument the state is "denied", as a later test shows.
  library.getPermissionsAsync.mockResolvedValue(permission(false, true));
  expect(await getPushPermissionState()).toBe('undetermined');
  // The failed check and the successful one make these eight calls together. The third check adds
  // none.
  expect(library.setNotificationChannelAsync).toHaveBeenCalledTimes(8);
});

test('two registrations at the same time send one request, and a fresh record sends none', async () => {
  const { sent } = await fakePushDevice();
  await Promise.all([registerCurrentToken('ann'), registerCurrentToken()]);
  // One millisecond short of a day the record still counts as fresh. At exactly a day it does not,
  // as the first case of the next test shows.
  jest.advanceTimersByTime(DAY - 1);
  expect(await registerCurrentToken('ann')).toEqual({ ok: true, data: 'token' });
  expect(sent(POST).map(({ body }) => Object.keys(body as object))).toEqual([
    ['pushToken', 'platform', 'appVersion', 'deviceName', 'installationId'],
  ]);
});

// The changes are functions because the times must come from the fake clock of the running test,
// not from the moment this table is built.
test.each([
  ['a day old', () => ({ registeredAt: Date.now() - DAY })],
  ['from the future', () => ({ registeredAt: Date.now() + 1 })],
  ['of another version', () => ({ appVersion: '0.9.0' })],
  ['of another token', () => ({ pushToken: 'old' })],
  ['broken', () => ({ installationId: 7 })],
])('a registration is sent again if its record is %s', async (_, change) => {
  const { sent } = await fakePushDevice();
  await registerCurrentToken('ann');
  // Changes one field of a valid record, so that nothing else can cause the second request.
  await keyValueStore.setItem(RECORD, JSON.stringify({ ...(await stored()), ...change() }));
  await registerCurrentToken('ann');
  expect(sent(POST)).toHaveLength(2);
});

test("registering another user removes the last user's record and notifications", async () => {
  const { sent } = await fakePushDevice();
  await registerCurrentToken('ann');
  expect(library.dismissAllNotificationsAsync).not.toHaveBeenCalled();
  // Ann's second registration comes well within a day of her first, yet is sent, because Ben's
  // removed her record. That makes three requests and two changes of user.
  for (const userId of ['ben', 'ann']) {
    signInAs(userId);
    await registerCurrentToken(userId);
  }
  expect(sent(POST)).toHaveLength(3);
  expect(library.dismissAllNotificationsAsync).toHaveBeenCalledTimes(2);
});

test('enabling push always sends the registration, even with a fresh record or a registration that is running', async () => {
  const { calls } = await fakePushDevice();
  await registerCurrentToken('ann');
  const token = later<{ type: 'expo'; data: string }>();
  library.getExpoPushTokenAsync.mockReturnValue(token.promise);
  void registerCurrentToken('ann');
  const enabling = enablePushNotifications();
  // Moves no time, but lets pending promises run, so that both callers are under way before the
  // token arrives.
  await jest.advanceTimersByTimeAsync(0);
  token.arrive({ type: 'expo', data: 'token' });
  expect(await enabling).toEqual({ ok: true, permission: 'granted' });
  // The first request belongs to the setup. The preferences are saved before the device is sent
  // again.
  expect(calls.map(({ name }) => name)).toEqual([POST, 'PATCH notification-preferences', POST]);
});

test('a user who has permanently denied the permission is not asked again', async () => {
  const { calls } = await fakePushDevice();
  library.getPermissionsAsync.mockResolvedValue(permission(false, false));
  expect(await enablePushNotifications()).toMatchObject({
    ok: false,
    permission: 'denied',
    error: 'permission_not_granted',
  });
  expect(library.requestPermissionsAsync).not.toHaveBeenCalled();
  expect(calls).toEqual([]);
});

test('enabling push fails if no token arrives, and can be tried again', async () => {
  await fakePushDevice();
  // Nobody keeps the handle that could resolve this promise, so only the timeout can end the wait.
  // The second attempt gets the fake's usual token.
  library.getExpoPushTokenAsync.mockReturnValueOnce(later<never>().promise);
  const enabling = enablePushNotifications();
  await jest.advanceTimersByTimeAsync(15_000);
  expect(await enabling).toMatchObject({ ok: false, error: 'push_token_timeout' });
  expect(await enablePushNotifications()).toMatchObject({ ok: true });
});

test.each([
  ['another user has signed in', async () => signInAs('bob')],
  ['its user is signing out', () => unregisterCurrentPushDevice('ann')],
])('a token that arrives when %s registers nothing', async (_, meanwhile) => {
  const { calls } = await fakePushDevice();
  const token = later<{ type: 'expo'; data: string }>();
  library.getExpoPushTokenAsync.mockReturnValue(token.promise);
  const registration = registerCurrentToken('ann');
  await jest.advanceTimersByTimeAsync(0);
  await meanwhile();
  token.arrive({ type: 'expo', data: 'token' });
  expect(await registration).toMatchObject({ ok: false });
  // Signing out sends no request here either, since no record exists yet that it could send.
  expect(calls).toEqual([]);
});

test('signing out sends the record, keeps it until the server confirms, and always clears the notifications', async () => {
  const { sent, responses } = await fakePushDevice({ 'DELETE push-devices': lost });
  await registerCurrentToken('ann');
  const record = await stored();
  activateNotificationBadgeOwner('ann');
  expect(await unregisterCurrentPushDevice('ann')).toMatchObject({
    ok: false,
    error: 'network_offline',
  });
  expect(sent('DELETE push-devices')[0]?.body).toEqual(record);
  expect(getNotificationBadgeSnapshot().ownerId).toBeNull();
  expect(library.dismissAllNotificationsAsync).toHaveBeenCalled();
  expect(library.clearLastNotificationResponse).toHaveBeenCalled();

  // Now the server confirms, which removes the record. The sign-out after that has no identity
  // left to send and fails.
  responses['DELETE push-devices'] = () => ({});
  expect(await unregisterCurrentPushDevice('ann')).toMatchObject({ ok: true });
  expect(await unregisterCurrentPushDevice('ann')).toMatchObject({
    ok: false,
    error: 'missing_device_identity',
  });
});

test('a device that cannot store its registration is not registered, since signing out could not remove it', async () => {
  const { sent } = await fakePushDevice();
  const store = keyValueStore.setItem;
  // Only writes of the registration record fail. Other keys still reach the real function, so the
  // failure cannot come from elsewhere.
  const isFull = jest
    .spyOn(keyValueStore, 'setItem')
    .mockImplementation((key, text) =>
      key === RECORD ? Promise.reject(new Error('Full')) : store(key, text),
    );
  expect(await registerCurrentToken('ann')).toMatchObject({ ok: false });
  isFull.mockRestore();
  // The record must therefore be written before the request goes out, not after its response.
  expect(sent(POST)).toEqual([]);
});

test('signing out also removes a device whose registration got no response', async () => {
  const { sent } = await fakePushDevice({ [POST]: lost });
  await registerCurrentToken('ann');
  await registerCurrentToken('ann');
  expect(await unregisterCurrentPushDevice('ann')).toMatchObject({ ok: true });
  // A registration without a response does not count as fresh, so the second call sends it again.
  // Its record exists all the same, which is what lets sign-out send the removal.
  expect([sent(POST).length, sent('DELETE push-devices').length]).toEqual([2, 1]);
});

test('signing out during a slow registration deletes the push token, because the registration may still arrive', async () => {
  await fakePushDevice({ [POST]: () => later().promise });
  void registerCurrentToken('ann');
  await jest.advanceTimersByTimeAsync(0);
  expect(await unregisterCurrentPushDevice('ann')).toMatchObject({ ok: true });
  // The token is deleted once the session is known to be absent. The registration request is still
  // unanswered at this point.
  jest.mocked(readSessionInTime).mockResolvedValue({ ok: true, session: null });
  await releaseDevice();
  expect(library.unregisterForNotificationsAsync).toHaveBeenCalledTimes(1);
  expect(await stored()).toBeNull();
});

test('signing out clears the notifications even if the app is closed before the server responds', async () => {
  await fakePushDevice({ 'DELETE push-devices': () => later().promise });
  await registerCurrentToken('ann');
  // Not awaited, because the server's response never comes. The notifications must be gone before
  // it would.
  void unregisterCurrentPushDevice('ann');
  await jest.advanceTimersByTimeAsync(0);
  expect(library.dismissAllNotificationsAsync).toHaveBeenCalled();
});

test('a device without a signed-in user deletes its push token by itself as soon as possible', async () => {
  const { sent } = await fakePushDevice({ 'DELETE push-devices': lost });
  await registerCurrentToken('ann');
  const session = jest.mocked(readSessionInTime);
  // A session that could not be read is not the same as no session: the user may still be signed
  // in, so the token stays.
  session.mockResolvedValueOnce(networkFailure('offline'));
  await releaseDevice();
  expect(library.unregisterForNotificationsAsync).not.toHaveBeenCalled();

  session.mockResolvedValue({ ok: true, session: null });
  library.unregisterForNotificationsAsync.mockRejectedValueOnce(new Error('No service'));
  await releaseDevice();
  // The record outlives a failed deletion, so that the next call can try again.
  expect(await stored()).not.toBeNull();
  const ending = later<void>();
  library.unregisterForNotificationsAsync.mockReturnValueOnce(ending.promise);
  void releaseDevice();
  await jest.advanceTimersByTimeAsync(0);

  // The next user's push token must not be deleted with it.
  signInAs('ben');
  const registration = registerCurrentToken('ben');
  await jest.advanceTimersByTimeAsync(0);
  // Still only Ann's request: Ben's registration waits until the running deletion has ended.
  expect(sent(POST)).toHaveLength(1);
  ending.arrive();
  await registration;
  expect([sent(POST).length, await stored()]).toEqual([2, null]);
  await releaseDevice();
  // The three calls are the one that failed, the one held back, and a last one for the token Ben
  // registered.
  expect(library.unregisterForNotificationsAsync).toHaveBeenCalledTimes(3);
});
