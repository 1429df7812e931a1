/*
 * Runs `bindPush` against a fake push library and server, with a fake clock, and checks the
 * requests, unread counts, dismissed notifications and opened pages. Tests set up `fakePushDevice`
 * first, since binding already registers the device and requests the counts. They then play the
 * device by calling the listeners that the binding has attached, or by changing `responses`
 * between steps. Nothing moves on until `wait` lets timers and promises run, so a step without it
 * stays pending.
 */
import { randomUUID } from 'node:crypto';

import type { NotificationResponse } from 'expo-notifications';

import { HOUR_MS } from '@/domain/durations';
import { clearMessageBadge, getMessageBadgeSnapshot } from '@/messaging/messageBadgeStore';
import { dismissReadThreads, endReading } from '@/messaging/readNotifications';
import { openTabPage, rootNavigationRef } from '@/navigation/rootNavigation';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';
import { later, library, lost, fakePushDevice, signInAs } from '@/testing/fakePushDevice';

import { getNotificationBadgeSnapshot, setNotificationBadge } from '../notificationBadgeStore';
import { hasPendingPushNavigation } from './handledTaps';
import { bindPush } from './pushBinding';

// Jest lifts these calls above the imports, so the modules under test load the replacements, too.
jest.mock('@/runtime/network/webApiClient');
jest.mock('@/runtime/backend/currentSession');
jest.mock('@/navigation/rootNavigation', () => ({
  openTabPage: jest.fn(),
  rootNavigationRef: { isReady: jest.fn() },
}));

/**
 * The fake names a request by its method and the end of its path. Marking a notification as read
 * is the `POST` to the same path.
 */
const BADGE = 'GET notification-badge';
/**
 * Even with 0 ms, pending promise callbacks run, which is enough for a request that is answered at
 * once.
 */
const wait = (ms = 0) => jest.advanceTimersByTimeAsync(ms);
/**
 * Keeps its value after `afterEach` has called it, so the next `bind` calls it again. The
 * functions that end a binding must therefore tolerate a second call.
 */
let unbind: () => void = () => undefined;

/**
 * Ends the old binding before the session changes, in the order in which React cleans up an effect
 * before running it for a new user.
 */
async function bind(userId = 'ann') {
  unbind();
  signInAs(userId);
  unbind = bindPush({ userId, role: 'student_parent' });
  await wait();
}

/**
 * The identifier is also the title, so a test can recognise a notification by either one.
 */
function tapOn(identifier: string, data?: object) {
  const request = { identifier, content: { title: identifier, data } };
  return { notification: { request } } as NotificationResponse;
}
/**
 * Uses the listener that was attached last, which belongs to the newest binding. Without a
 * listener, this silently does nothing.
 */
const tap = (response: NotificationResponse) =>
  library.addNotificationResponseReceivedListener.mock.lastCall?.[0](response);
const receive = () => library.addNotificationReceivedListener.mock.lastCall?.[0]({} as never);
/**
 * The order is general notifications, then messages.
 */
const counts = () =>
  [getNotificationBadgeSnapshot(), getMessageBadgeSnapshot()].map((badge) => badge.unreadCount);

async function leaveAndReturn() {
  mobileNetworkRuntime.setForeground(false);
  mobileNetworkRuntime.setForeground(true);
  await wait();
}

// The message badge lives in a module and would carry its count into the next test.
beforeEach(() => {
  jest.useFakeTimers({ now: Date.UTC(2026, 0, 1) });
  jest.mocked(rootNavigationRef.isReady).mockReturnValue(true);
  clearMessageBadge();
});
afterEach(() => {
  // Timers of the binding were set on the fake clock, so they are ended while it is still
  // installed.
  unbind();
  jest.useRealTimers();
});

test('requests the counts at most every 30 s, unless a notification arrives', async () => {
  const { sent, responses } = await fakePushDevice({ [BADGE]: lost });
  await bind();
  await wait(29_999);
  // At 29,999 ms, one millisecond is missing from the 30 s, although the first response was lost.
  await leaveAndReturn();
  expect(sent(BADGE)).toHaveLength(1);

  responses[BADGE] = () => ({ unreadCount: 2, messageUnreadCount: 5 });
  // Two notifications in a row share one request, which brings the total to 2 and not 3.
  receive();
  receive();
  await wait();
  expect([sent(BADGE).length, counts()]).toEqual([2, [2, 5]]);

  // The waits add up to 29,999 + 270,001 = 300,000 ms, the interval of the periodic sync. The
  // response has no message count, so the 5 must stay.
  responses[BADGE] = () => ({ unreadCount: 1 });
  await wait(270_001);
  expect([sent(BADGE).length, counts()]).toEqual([3, [1, 5]]);
});

test('requests the counts again after the clock was set back', async () => {
  const { sent } = await fakePushDevice();
  await bind();
  // The last sync now lies an hour in the future. Its age of -3,600,000 ms is below 30 s, so a
  // bare comparison would block requests for more than an hour.
  jest.setSystemTime(Date.now() - HOUR_MS);
  await leaveAndReturn();
  expect(sent(BADGE)).toHaveLength(2);
});

test('if no message is unread, only messages leave the tray', async () => {
  const shown = [
    tapOn('cancelled lesson', { scenario: 'order.cancelled_coach' }),
    tapOn('message', { scenario: 'message.new', thread_id: 'any' }),
  ];
  const { responses } = await fakePushDevice({ [BADGE]: () => ({ messageUnreadCount: 2 }) });
  library.getPresentedNotificationsAsync.mockResolvedValue(
    shown.map(({ notification }) => notification),
  );
  await bind();
  receive();
  await wait();
  expect(library.dismissNotificationAsync).not.toHaveBeenCalled();
  // One general notification is still unread, so the tray cannot be emptied as a whole, and the
  // cancelled lesson has to stay.
  responses[BADGE] = () => ({ unreadCount: 1, messageUnreadCount: 0 });
  receive();
  await wait();
  expect(library.dismissNotificationAsync.mock.calls).toEqual([['message']]);
  expect(library.dismissAllNotificationsAsync).not.toHaveBeenCalled();
});

test('a late notification of the open conversation goes, although another one is unread', async () => {
  const [open, other] = [randomUUID(), randomUUID()];
  const shown = [open, other].map((id) => tapOn(id, { scenario: 'message.new', thread_id: id }));
  const { responses } = await fakePushDevice();
  await bind();
  // The tray is still empty here. The conversation has to be remembered as open for the
  // notification that comes later.
  dismissReadThreads([open], 'Kenji');
  await wait();
  library.getPresentedNotificationsAsync.mockResolvedValue(
    shown.map(({ notification }) => notification),
  );
  responses[BADGE] = () => ({ messageUnreadCount: 1 });
  receive();
  await wait();
  // The fake still lists both notifications, so a second dismissal would show up in the calls if
  // the conversation still counted as open.
  endReading();
  receive();
  await wait();
  expect(library.dismissNotificationAsync.mock.calls).toEqual([[open]]);
});

// The columns are the names in the thread list and the expected dismissals. With a second Kenji in
// the list, the title no longer tells whose message it is.
test.each([
  ['goes', ['Claire'], [['read']]],
  ['stays if somebody of the same name has written, too', ['Claire', 'Kenji'], []],
])('a notification without data that has the sender as its title %s', async (_, names, gone) => {
  const items = names.map((displayName) => ({
    id: randomUUID(),
    counterpart: { userId: randomUUID(), displayName },
  }));
  await fakePushDevice({ 'GET threads': () => ({ items }) });
  const shown = ['read', 'other'].map((id) => tapOn(id).notification);
  Object.assign(shown[0]?.request.content ?? {}, { title: 'Kenji' });
  library.getPresentedNotificationsAsync.mockResolvedValue(shown);
  dismissReadThreads([randomUUID()], 'Kenji');
  await wait();
  expect(library.dismissNotificationAsync.mock.calls).toEqual(gone);
});

test('when nothing is unread, only what arrived after the request stays in the tray', async () => {
  const { responses } = await fakePushDevice({ [BADGE]: () => ({ unreadCount: 1 }) });
  await bind();
  const [read, late] = [tapOn('read').notification, tapOn('late').notification];
  const response = later();
  responses[BADGE] = () => response.promise;
  library.getPresentedNotificationsAsync.mockResolvedValue([read]);
  // As after the order was opened.
  setNotificationBadge('ann', 0);
  await wait();
  library.getPresentedNotificationsAsync.mockResolvedValue([read, late]);
  response.arrive({ unreadCount: 0, messageUnreadCount: 0 });
  await wait();
  expect(library.dismissNotificationAsync.mock.calls).toEqual([['read']]);
});

test('a message that arrives during a sync is counted, and keeps its notification', async () => {
  const response = later();
  const { responses, sent } = await fakePushDevice({ [BADGE]: () => response.promise });
  await bind();
  const { notification } = tapOn('message', { scenario: 'message.new' });
  library.getPresentedNotificationsAsync.mockResolvedValue([notification]);
  // The first request is still open and will answer 0. That older answer must neither replace the
  // 1 nor clear the tray.
  responses[BADGE] = () => ({ messageUnreadCount: 1 });
  receive();
  await wait();
  response.arrive({ messageUnreadCount: 0 });
  await wait();
  expect([sent(BADGE).length, counts()]).toEqual([2, [0, 1]]);
  expect(library.dismissNotificationAsync).not.toHaveBeenCalled();
});

test('the next user gets neither a late response nor a waiting tap of the previous one', async () => {
  const response = later();
  const { responses } = await fakePushDevice({ [BADGE]: () => response.promise });
  await bind();
  jest.mocked(rootNavigationRef.isReady).mockReturnValue(false);
  tap(tapOn('for ann'));
  responses[BADGE] = () => ({ unreadCount: 0 });
  // Binding Bob ends Ann's binding while her request and her tap are both waiting.
  await bind('bob');
  jest.mocked(rootNavigationRef.isReady).mockReturnValue(true);
  response.arrive({ unreadCount: 9, messageUnreadCount: 9 });
  await wait(1_000);
  expect(counts()).toEqual([0, 0]);
  expect(openTabPage).not.toHaveBeenCalled();
});

test('the tap that launches the app is reported twice, opens once and is marked as read', async () => {
  const { sent } = await fakePushDevice({ 'POST notification-badge': () => ({ unreadCount: 4 }) });
  const launch = tapOn('launch', { scenario: 'points.ledger_change', notificationId: 'n1' });
  library.getLastNotificationResponse.mockReturnValue(launch);
  // Has to come before `bind`, which opens the tap and records it as handled.
  expect(await hasPendingPushNavigation('ann')).toBe(true);
  await bind();
  tap(launch);
  await wait();
  expect(jest.mocked(openTabPage).mock.calls).toEqual([[{ tab: 'AccountTab', screen: 'Points' }]]);
  expect(sent('POST notification-badge')).toMatchObject([{ body: { notificationId: 'n1' } }]);
  expect(counts()[0]).toBe(4);
  expect(await hasPendingPushNavigation('ann')).toBe(false);
});

test('if two taps arrive before navigation is ready, the later one opens', async () => {
  await fakePushDevice();
  await bind();
  jest.mocked(rootNavigationRef.isReady).mockReturnValue(false);
  tap(tapOn('earlier'));
  tap(tapOn('later'));
  // A whole second passes without navigation, so the taps must be kept and tried again. Once it is
  // ready, 250 ms are enough.
  await wait(1_000);
  jest.mocked(rootNavigationRef.isReady).mockReturnValue(true);
  await wait(250);
  expect(jest.mocked(openTabPage).mock.calls).toMatchObject([[{ params: { title: 'later' } }]]);
});

test('a library that reports the token after each request does not cause endless registrations', async () => {
  const { sent } = await fakePushDevice();
  let data = 'first';
  const report = () => library.addPushTokenListener.mock.lastCall?.[0]({ type: 'android', data });
  // Each request for a token causes a report, and a report can cause a registration that requests
  // the token again.
  library.getExpoPushTokenAsync.mockImplementation(async () => {
    setTimeout(report, 10);
    return { type: 'expo', data };
  });
  await bind();
  await wait(1_000);
  // The binding makes the first request and the first report the second. That one sends nothing,
  // since the stored record is fresh and has the same data.
  expect(library.getExpoPushTokenAsync).toHaveBeenCalledTimes(2);
  data = 'second';
  report();
  await wait(1_000);
  expect(sent('POST push-devices').map(({ body }) => body)).toMatchObject([
    { pushToken: 'first' },
    { pushToken: 'second' },
  ]);
});
