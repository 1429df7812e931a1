/*
 * Checks how the inbox loads, retries, stores and merges its pages, with a mocked server and fake
 * timers. Conversations are written as single letters, so `ab` stands for two rows in that order.
 * A test queues the server's answers in the order in which the list will ask for them, then moves
 * the clock with `pass`, which also lets pending promises settle.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';

import { readThreadSummaries } from '../messageRecords';
import { fetchThreads } from '../messagesApi';
import { readInboxCache, writeInboxCache } from '../store/messageThreadCache';
import { InboxList } from './InboxList';

jest.mock('../messagesApi');
const server = jest.mocked(fetchThreads);

/**
 * The letter is both the thread id and the counterpart's user id, so two rows with the same letter
 * count as the same conversation.
 */
const rows = (ids: string) =>
  readThreadSummaries([...ids].map((id) => ({ id, counterpart: { userId: id } })));
const page = (ids: string, nextCursor: string | null = null, unreadCount = 0) =>
  ({ ok: true, data: { items: rows(ids), nextCursor, unreadCount } }) as const;
const OFFLINE = { ok: false, error: 'network_offline', status: 0, failure: 'offline' } as const;
const pass = (milliseconds = 0) => jest.advanceTimersByTimeAsync(milliseconds);

/**
 * The refresh is not awaited, because a failed first load waits for a retry timer that runs only
 * when a test moves the clock.
 */
async function open(query = '') {
  const inbox = new InboxList({ userId: 'me', filter: 'all', query });
  inbox.open();
  void inbox.refreshUnlessFresh();
  await pass();
  return {
    inbox,
    shown: () =>
      inbox.pages.state
        .read()
        .items.map(({ id }) => id)
        .join(''),
    state: () => ({ ...inbox.pages.state.read(), ...inbox.state.read() }),
  };
}

beforeEach(async () => {
  jest.useFakeTimers();
  // A reset also drops queued answers that a test left unused, which the next test would otherwise
  // receive.
  server.mockReset();
  await AsyncStorage.clear();
});
afterEach(() => jest.useRealTimers());

test('shows the stored copy while offline, and retries only once until a load succeeds', async () => {
  await writeInboxCache('me', rows('ab'));
  server.mockResolvedValue(OFFLINE);
  const { inbox, shown, state } = await open();
  expect([shown(), state().error]).toEqual(['ab', undefined]);
  await pass(2_500);
  expect(state()).toMatchObject({ isDeviceCopy: true, error: OFFLINE });
  inbox.refresh();
  await pass(60_000);
  // The first load and its retry make two requests. The refresh adds just one, because
  // `hasRetried` stays set until a load succeeds.
  expect(server).toHaveBeenCalledTimes(3);

  server.mockResolvedValue(page('c'));
  await inbox.refreshUnlessFresh();
  expect(state()).toMatchObject({ isDeviceCopy: false, error: undefined });
  expect(await readInboxCache('me')).toEqual(rows('c'));
});

test('a search neither reads nor writes the stored copy, and stays fresh for 45 seconds', async () => {
  await writeInboxCache('me', rows('ab'));
  server.mockResolvedValue(page(''));
  const { inbox, shown } = await open('x');
  expect([shown(), await readInboxCache('me')]).toEqual(['', rows('ab')]);
  // One millisecond before the limit the list still counts as fresh and sends nothing; at 45,000
  // it loads again.
  await pass(44_999);
  await inbox.refreshUnlessFresh();
  expect(server).toHaveBeenCalledTimes(1);
  await pass(1);
  await inbox.refreshUnlessFresh();
  expect(server).toHaveBeenCalledTimes(2);
});

test('keeps its cursor after a failed refresh and after a page that repeats a row', async () => {
  server.mockResolvedValueOnce(page('ab', 'next'));
  const { inbox, shown, state } = await open();
  server.mockResolvedValueOnce({ ok: false, error: 'request_failed', status: 400 });
  await inbox.catchUp();
  server.mockResolvedValueOnce(page('bc', 'other'));
  // Row `b` is already shown, so the whole page is rejected, `c` included, and the next attempt
  // asks with the cursor `next` again.
  expect(await inbox.pages.loadMore()).toBe(false);
  expect([shown(), state().error]).toEqual(['ab', { error: 'THREAD_PAGE_INVALID' }]);

  server.mockResolvedValueOnce(page('cd'));
  await inbox.pages.loadMore();
  expect([shown(), server.mock.lastCall?.[0].cursor]).toEqual(['abcd', 'next']);
});

test('a new message keeps the rows further down, unless rows may be missing in between', async () => {
  server.mockResolvedValueOnce(page('ab', 'second'));
  const { inbox, shown } = await open();
  server.mockResolvedValueOnce(page('cde', 'third'));
  await inbox.pages.loadMore();
  inbox.showAsRead(['a', 'e']);
  server.mockResolvedValueOnce(page('da', 'other'));
  // The new first page shares `d` and `a` with the list, so `b`, `c` and `e` stay below it and the
  // cursor remains `third`.
  await inbox.catchUp();
  expect(shown()).toBe('dabce');
  inbox.remove(['c']);
  server.mockResolvedValueOnce(page('f'));
  await inbox.pages.loadMore();
  expect([shown(), server.mock.lastCall?.[0].cursor]).toEqual(['dabef', 'third']);

  // Neither `x` nor `y` is known, so there may be unloaded rows before the old ones, and the new
  // page replaces them all.
  server.mockResolvedValueOnce(page('xy', 'other'));
  await inbox.catchUp();
  expect(shown()).toBe('xy');
});

test('a catch-up during a load returns the count of a page that is requested afterwards', async () => {
  server.mockImplementationOnce(
    () => new Promise((resolve) => setTimeout(resolve, 100, page('a'))),
  );
  server.mockResolvedValueOnce(page('ba', null, 1));
  const { inbox } = await open();
  // The first page is still on its way with a count of 0. Joining that load would return 0 instead
  // of the 1 of the second page.
  const caughtUp = inbox.catchUp();
  await pass(100);
  expect(await caughtUp).toEqual({ messagesUnread: 1 });
});

test('a failed reload ends the freshness, so that its notice does not outlast the lost connection', async () => {
  server.mockResolvedValue(page('a'));
  const { inbox, state } = await open();
  server.mockResolvedValue(OFFLINE);
  inbox.refresh();
  await pass(2_500);
  expect(state()).toMatchObject({ isDeviceCopy: true, error: OFFLINE });
  server.mockResolvedValue(page('a'));
  // Only seconds have passed since the successful load, so this reloads just because the failure
  // set `loadedAt` back to 0.
  await inbox.refreshUnlessFresh();
  expect(state()).toMatchObject({ isDeviceCopy: false, error: undefined });
});
