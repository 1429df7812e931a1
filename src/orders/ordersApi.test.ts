import { fetchWebApi } from '@/runtime/network/webApiClient';
import { recordChanges } from '@/runtime/recordChanges';
import { testOrdersPage } from '@/testing/testOrder';

import * as api from './ordersApi';

jest.mock('@/runtime/network/webApiClient', () => ({ fetchWebApi: jest.fn() }));

const server = jest.mocked(fetchWebApi);
const respondWith = (data: object) => server.mockResolvedValue({ ok: true, data });

const list = (signal?: AbortSignal) => api.fetchOrdersList({ tab: 'all', signal });
const detail = () => api.fetchOrderDetail('o', 'en');

beforeEach(() => {
  server.mockReset();
  jest.spyOn(console, 'warn').mockImplementation(() => undefined);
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
