/*
 * Tests how the unread message count copes with responses that arrive late, during a marking or
 * after the end. The realtime subscription is replaced by a stub, so counts come only from the
 * thread requests and from what a test sets itself. Answers are held back and released by hand to
 * fix the order of events.
 */
import {
  activateMessageBadgeOwner,
  getMessageBadgeSnapshot,
  setMessageBadge,
  subscribeMessageBadge,
} from '@/messaging/messageBadgeStore';
import { messageRealtime } from '@/messaging/messageRealtimeOwner';
import { markThreadsRead } from '@/messaging/messagesApi';
import { later, fakePushDevice } from '@/testing/fakePushDevice';

import { followMessageCount } from './liveMessageCount';

jest.mock('@/runtime/network/webApiClient');
jest.mock('@/runtime/backend/currentSession');

// The count is set to 0 while the first request is open, so its 3 is out of date and is dropped.
// The empty response queue shows that a second request followed.
test('a count that arrives after a newer one does not replace it', async () => {
  const early = later();
  const responses = [early.promise, { items: [], nextCursor: null, unreadCount: 0 }];
  await fakePushDevice({ 'GET threads': () => responses.shift() });
  jest.spyOn(messageRealtime, 'subscribe').mockReturnValue(() => undefined);
  activateMessageBadgeOwner('ann');
  const counts: number[] = [];
  const stop = subscribeMessageBadge(({ unreadCount }) => counts.push(unreadCount));
  const end = followMessageCount('ann', 'coach');
  await new Promise(process.nextTick);
  setMessageBadge('ann', 0);
  early.arrive({ items: [], nextCursor: null, unreadCount: 3 });
  await new Promise(setImmediate);
  expect(responses).toEqual([]);
  expect(counts).not.toContain(3);
  end();
  stop();
});

// The first response says 1, but the refresh holds it until the marking is answered. It is then
// discarded and the count requested again, which takes the 0.
test('a message that its reader has in front of them is never counted', async () => {
  const marked = later();
  const counts = [1, 0];
  await fakePushDevice({
    'GET threads': () => ({ items: [], nextCursor: null, unreadCount: counts.shift() }),
    'POST read-batch': () => marked.promise,
  });
  jest.spyOn(messageRealtime, 'subscribe').mockReturnValue(() => undefined);
  activateMessageBadgeOwner('ann');
  const shown: number[] = [];
  const stop = subscribeMessageBadge(({ unreadCount }) => shown.push(unreadCount));
  const marking = markThreadsRead(['thread'], 'ann');
  const end = followMessageCount('ann', 'coach');
  await new Promise(setImmediate);
  marked.arrive({ unreadCount: 0 });
  await marking;
  await new Promise(setImmediate);
  expect(counts).toEqual([]);
  expect(shown).not.toContain(1);
  end();
  stop();
});

// The three catch-up calls come while the first request is open and together queue a single
// refresh, which makes two requests in all. The 3 is stored before the end, and the 8 arrives
// after it and is ignored.
test('one refresh runs and one waits, and a response after the end changes nothing', async () => {
  jest.useFakeTimers();
  const responses = [later(), later()];
  const waiting = [...responses];
  const { sent } = await fakePushDevice({ 'GET threads': () => waiting.shift()?.promise });
  const subscribe = jest.spyOn(messageRealtime, 'subscribe').mockReturnValue(() => undefined);
  activateMessageBadgeOwner('ann');
  const end = followMessageCount('ann', 'coach');
  for (let times = 0; times < 3; times += 1) await subscribe.mock.lastCall?.[0].onCatchUp();

  responses[0]?.arrive({ items: [], nextCursor: null, unreadCount: 3 });
  await jest.advanceTimersByTimeAsync(0);
  end();
  responses[1]?.arrive({ items: [], nextCursor: null, unreadCount: 8 });
  await jest.advanceTimersByTimeAsync(0);
  expect(sent('GET threads')).toHaveLength(2);
  expect(getMessageBadgeSnapshot().unreadCount).toBe(3);
});
