import { HOUR_MS } from '@/domain/durations';
import { recordChanges } from '@/runtime/recordChanges';
import { testOrdersPage } from '@/testing/testOrder';

import { fetchOrdersList } from '../ordersApi';
import type { OrderViewer } from '../orderTypes';
import { OrderPages } from './OrderPages';

jest.mock('../ordersApi', () => {
  const fetchPage = jest.fn();
  return { fetchOrdersList: fetchPage, fetchCoachOrdersList: fetchPage };
});

const server = jest.mocked(fetchOrdersList);
const second = testOrdersPage(25, 2);

async function openedList(view: OrderViewer = 'student') {
  server.mockReset().mockResolvedValue({ ok: true, data: testOrdersPage(25) });
  const list = new OrderPages(view, { tab: 'completed' });
  await list.pages.reload();
  return list;
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test.each([
  ['another page', testOrdersPage(25, 3)],
  ['an order that is already listed', { ...second, items: testOrdersPage(25).items }],
])("a learner's list rejects a next page with %s, but a coach's does not", async (_, data) => {
  for (const view of ['student', 'coach'] as const) {
    const { pages } = await openedList(view);
    server.mockResolvedValue({ ok: true, data });
    expect(await pages.loadMore()).toBe(view === 'coach');
    if (view === 'student') expect(pages.state.read().items).toHaveLength(10);
  }
});

describe.each(['student', 'coach'] as const)('for a %s', (view) => {
  test.each([
    ['another total', { ...second, total: 24 }],
    ['other counts', { ...second, counts: { ...second.counts, active: 1 } }],
  ])('the list begins again when the next page has %s', async (_, data) => {
    const { pages } = await openedList(view);
    server.mockResolvedValueOnce({ ok: true, data });
    expect(await pages.loadMore()).toBe(true);
    expect(server.mock.lastCall?.[0].page).toBe(1);
    expect(pages.state.read().items).toHaveLength(10);
  });

  test('an outdated list begins again when an order far down has gone', async () => {
    const { pages, refreshIfStale } = await openedList(view);
    server.mockResolvedValueOnce({ ok: true, data: second });
    await pages.loadMore();
    const latest = { ...testOrdersPage(25), total: 24 };
    server.mockResolvedValueOnce({ ok: true, data: latest });
    await jest.advanceTimersByTimeAsync(20_000);
    refreshIfStale();
    await jest.advanceTimersByTimeAsync(1);
    expect(pages.state.read()).toMatchObject({ latest: { total: 24 }, items: { length: 10 } });
  });
});

test('a list stays fresh for twenty seconds, or until the user changes an order', async () => {
  const { refreshIfStale } = await openedList();
  const requestsAfter = async (ms: number) => {
    await jest.advanceTimersByTimeAsync(ms);
    refreshIfStale();
    return server.mock.calls.length;
  };
  expect(await requestsAfter(19_000)).toBe(1);
  expect(await requestsAfter(1_000)).toBe(2);
  // That request is still in progress. Its response may not include the change.
  recordChanges.notify('orders');
  expect(await requestsAfter(1)).toBe(3);
  expect(await requestsAfter(1)).toBe(3);
});

test('an empty list is reloaded each time that it is opened, so that a first order shows at once', async () => {
  const { pages, refreshIfStale } = await openedList();
  server.mockResolvedValueOnce({ ok: true, data: { ...testOrdersPage(25), items: [], total: 0 } });
  await pages.reload();
  refreshIfStale();
  await jest.advanceTimersByTimeAsync(1);
  expect(pages.state.read().items).toHaveLength(10);
});

test('a list is reloaded after the clock was set back', async () => {
  const { refreshIfStale } = await openedList();
  jest.setSystemTime(Date.now() - HOUR_MS);
  refreshIfStale();
  expect(server).toHaveBeenCalledTimes(2);
});

test.each([
  ['is outdated', () => jest.advanceTimersByTime(20_000), 20],
  ['was changed by the user', () => recordChanges.notify('orders'), 10],
])('a list that %s reloads its first page', async (_, change, left) => {
  const { pages, refreshIfStale } = await openedList();
  server.mockResolvedValueOnce({ ok: true, data: second });
  await pages.loadMore();
  change();
  refreshIfStale();
  await jest.advanceTimersByTimeAsync(1);
  expect(pages.state.read().items).toHaveLength(left);
});
