import { AuthRetryableFetchError } from '@supabase/supabase-js';

import { MISSING_SESSION } from '@/runtime/network/networkFailure';
import { fetchWebApi } from '@/runtime/network/webApiClient';
import { recordChanges } from '@/runtime/recordChanges';
import { testOrdersPage } from '@/testing/testOrder';

import * as api from './ordersApi';

const mockRefresh = jest.fn();
jest.mock('@/runtime/network/webApiClient', () => ({ fetchWebApi: jest.fn() }));
jest.mock('@/runtime/backend/supabaseClient', () => ({
  getSupabase: () => ({ auth: { refreshSession: mockRefresh } }),
}));

const server = jest.mocked(fetchWebApi);
const session = { access_token: 'token' };
const REFUSED = { ok: false, status: 401, error: 'unauthorized', failure: 'auth' } as const;
const respondWith = (data: object) => server.mockResolvedValue({ ok: true, data });

const list = (signal?: AbortSignal) => api.fetchOrdersList({ tab: 'all', signal });
const detail = () => api.fetchOrderDetail('o', 'en');

beforeEach(() => {
  server.mockReset();
  mockRefresh.mockReset().mockResolvedValue({ data: { session } });
  jest.spyOn(console, 'warn').mockImplementation(() => undefined);
});

test.each<[string, () => Promise<unknown>, number]>([
  ['a list', list, 2],
  ['the detail', detail, 2],
  ['the status', () => api.fetchOrderStatus('o'), 2],
  ['an aborted list', () => list(AbortSignal.abort()), 1],
  ['an action', () => api.confirmOrderCompletion('o'), 1],
  ['a top-up', () => api.createTopupIntent('o', 'alipay'), 1],
])('after a refused token, retries %s only if that is safe', async (_, call, times) => {
  server.mockResolvedValue(REFUSED);
  expect(await call()).toEqual(REFUSED);
  expect(server).toHaveBeenCalledTimes(times);
  expect(mockRefresh).toHaveBeenCalledTimes(times - 1);
});

test('a user whose token could not be refreshed for lack of a response is not asked to sign in', async () => {
  server.mockResolvedValue(REFUSED);
  const error = new AuthRetryableFetchError('Network request failed', 0);
  mockRefresh.mockResolvedValue({ data: { session: null }, error });
  for (const read of [list, detail]) {
    expect(await read()).toMatchObject({ ok: false, error: 'session_unavailable' });
  }
});

test('refreshes a missing session only for a read in an envelope', async () => {
  server.mockResolvedValue(MISSING_SESSION);
  mockRefresh.mockResolvedValue({ data: { session: null } });
  expect(await detail()).toMatchObject({ error: 'missing_session' });
  expect(mockRefresh).not.toHaveBeenCalled();
  expect(await list()).toMatchObject({ error: 'missing_session' });
  expect(mockRefresh).toHaveBeenCalledTimes(1);
  expect(server).toHaveBeenCalledTimes(2);
});

test.each<[object, () => Promise<unknown>, object]>([
  [{ ok: false }, list, { error: 'request_failed', status: 400 }],
  [{ ok: true }, list, { error: 'ORDERS_RESPONSE_INVALID', status: 502 }],
  [
    { ok: false, error: 'ORDER_NOT_FOUND' },
    () => api.fetchOrderStatus('o'),
    { error: 'ORDER_NOT_FOUND', status: 502 },
  ],
  [
    { ok: true, data: { orderStatus: '  ' } },
    () => api.fetchOrderStatus('o'),
    { error: 'ORDER_STATUS_RESPONSE_INVALID', status: 502 },
  ],
])('reads the body %j as a failure', async (body, call, failure) => {
  respondWith(body);
  expect(await call()).toEqual({ ok: false, ...failure });
});

test('leaves empty values out of queries and bodies, and encodes ids', async () => {
  respondWith({ ok: true, data: testOrdersPage(0) });
  await api.fetchCoachOrdersList({ tab: 'active', page: 1, search: '', lessonType: 'group' });
  await api.coachRejectOrder('a/b', '');
  await api.fetchRescheduleAvailability('o', '2027-01-05');
  expect(server.mock.calls.map(([path, request]) => [path, request?.body])).toEqual([
    ['/api/mobile/coach/orders?tab=active&page=1&lessonType=group', undefined],
    ['/api/mobile/orders/a%2Fb/coach-reject', '{}'],
    [
      '/api/mobile/orders/o/reschedule/availability?startDate=2027-01-05&endDate=2027-01-05',
      undefined,
    ],
  ]);
});

test('marks lists as stale after an action whose response was lost, but not after a read', async () => {
  server.mockResolvedValue({ ok: false, status: 0, error: 'network_timeout', failure: 'timeout' });
  const before = recordChanges.revision('orders');
  await detail();
  expect(recordChanges.revision('orders')).toBe(before);
  await api.coachAgreeDispute('o');
  expect(recordChanges.revision('orders')).toBeGreaterThan(before);
});
