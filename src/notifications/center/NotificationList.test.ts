/*
 * Tests the notification list against a fake server, from the raw rows to the items, the bell's
 * count and the page that an item opens. Each test loads a first page through the helper, then
 * replaces the server's answers to produce failures or late responses. The order in which requests
 * start and answers arrive is what most of these cases are about.
 */
import { later, lost, fakePushDevice } from '@/testing/fakePushDevice';

import {
  activateNotificationBadgeOwner,
  getNotificationBadgeSnapshot,
} from '../notificationBadgeStore';
import { destinationOf, NotificationList } from './NotificationList';

jest.mock('@/runtime/network/webApiClient');
jest.mock('@/runtime/backend/currentSession');

const GET = 'GET notifications';
const PATCH = 'PATCH notifications';
/**
 * An id and a creation time are the least that a row needs to be kept. Without a read time, it
 * counts as unread.
 */
const row = (id: string, more = {}) => ({ id, created_at: '2026-01-01T00:00:00Z', ...more });

async function listOf(page: object) {
  const server = await fakePushDevice({ [GET]: () => page });
  activateNotificationBadgeOwner('ann');
  const list = new NotificationList('ann', 'en');
  await list.pages.reload();
  // Reads the state at each call, so after a marking it returns the new copy of the item and not
  // the old one.
  const item = (place: number) => list.pages.state.read().items[place] as never;
  return { ...server, list, item, items: () => list.pages.state.read().items };
}

// Priority 5 is lowered to 2 and -1 raised to 0, while 'high' is no number and becomes 0. An event
// count of 0 or an object becomes 1. The last three rows lack an id or a time and are dropped.
test('invalid rows are corrected or left out, and a cursor without an id ends the list', async () => {
  const { items, list } = await listOf({
    items: [
      row('a', { priority: 5, event_count: 0, title: 7, payload_json: ['x'] }),
      row('b', { priority: -1, event_count: '3', group_key: 'order:1' }),
      row('c', { priority: 'high', event_count: {} }),
      row(''),
      { id: 'timeless' },
      null,
    ],
    unread_count: 'many',
    next_cursor: { created_at: '2026-01-01T00:00:00Z' },
  });
  expect(items()).toMatchObject([
    { id: 'a', priority: 2, eventCount: 1, title: null, groupKey: 'notification:a' },
    { id: 'b', priority: 0, eventCount: 3, groupKey: 'order:1' },
    { id: 'c', priority: 0, eventCount: 1 },
  ]);
  expect(list.pages.state.read().nextCursor).toBeNull();
  expect(getNotificationBadgeSnapshot().unreadCount).toBe(0);
});

// The next page is requested first but answered last. By then the reload has replaced it, so
// neither its row nor its count of 9 may appear. The request at index 1 is the one for the next
// page, as the helper sent the first.
test('a next page that arrives after a refresh changes neither the list nor the bell', async () => {
  const first = { items: [row('a')], unread_count: 1, next_cursor: row('a', { priority: 2 }) };
  const { list, responses, items, sent } = await listOf(first);
  const slow = later();
  const pages = [slow.promise, first];
  responses[GET] = () => pages.shift();
  const more = list.pages.loadMore();
  await list.pages.reload();
  slow.arrive({ items: [row('b')], unread_count: 9 });
  await more;
  expect(sent(GET)[1]?.query).toBe(
    'limit=20&locale=en&beforePriority=2&beforeCreatedAt=2026-01-01T00%3A00%3A00Z&beforeId=a',
  );
  expect([items().length, getNotificationBadgeSnapshot().unreadCount]).toEqual([1, 1]);
});

// Three calls lead to two requests: the first is lost and leaves the item unread, the second
// succeeds, and the third finds a read time and returns early. The second row stays unread in the
// list although it shares the group.
test('opening an item marks its group on the server and only the item in the list, and does so once', async () => {
  const group = { group_key: 'order:1' };
  const { list, responses, item, items, sent } = await listOf({
    items: [row('a', group), row('b', group)],
  });
  responses[PATCH] = lost;
  await list.markRead(item(0));
  expect([list.marking.read().failed, items()[0]?.readAt]).toEqual([true, null]);

  responses[PATCH] = () => ({ unreadCount: 6 });
  await list.markRead(item(0));
  await list.markRead(item(0));
  const request = { body: { action: 'read_group', groupKey: 'order:1' } };
  expect(sent(PATCH)).toMatchObject([request, request]);
  expect(items().map(({ readAt }) => readAt !== null)).toEqual([true, false]);
  expect(getNotificationBadgeSnapshot().unreadCount).toBe(6);
});

// The payload's scenario alone would open the points page.
test("an item's own scenario and id take precedence over its payload", async () => {
  const id = '11111111-1111-4111-8111-111111111111';
  const payload_json = { scenario: 'points.ledger_change', notificationId: 'other' };
  const { item } = await listOf({ items: [row(id, { scenario_code: 'news', payload_json })] });
  expect(destinationOf(item(0), 'coach')).toMatchObject({
    screen: 'NotificationDetail',
    params: { id },
  });
});

// The marking raises the list's counter from 0 to 1 while the slow request is under way. The list
// therefore discards that response and asks again, which uses up the second page.
test('a reload that began before everything was marked as read does not show it as unread again', async () => {
  const unread = { items: [row('a')], unread_count: 1 };
  const { list, responses, items } = await listOf(unread);
  const slow = later();
  const pages = [slow.promise, { items: [row('a', { read_at: 'now' })], unread_count: 0 }];
  responses[GET] = () => pages.shift();
  responses[PATCH] = () => ({ unreadCount: 0 });
  const reload = list.pages.recover();
  await list.markAllRead();
  slow.arrive(unread);
  await reload;
  expect(items()).toMatchObject([{ readAt: expect.any(String) }]);
  expect(getNotificationBadgeSnapshot().unreadCount).toBe(0);
});
