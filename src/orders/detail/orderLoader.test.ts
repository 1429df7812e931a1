import { testOrder } from '@/testing/testOrder';

import { fetchOrderDetail, fetchOrderStatus } from '../ordersService';
import { OrderLoader } from './orderLoader';

jest.mock('../ordersService', () => ({ fetchOrderDetail: jest.fn(), fetchOrderStatus: jest.fn() }));

const detail = jest.mocked(fetchOrderDetail);
const status = jest.mocked(fetchOrderStatus);
const FAILED = { ok: false, error: 'network_timeout' } as const;
const order = testOrder({ orderStatus: 'refunded' });
const standing = (orderStatus: string) =>
  ({ ok: true, data: { orderStatus, updatedAt: null } }) as const;

beforeEach(() => {
  jest.useFakeTimers();
  detail.mockReset().mockResolvedValue({ ok: true, data: order });
  status.mockReset().mockResolvedValue(standing('refund_processing'));
});
afterEach(() => jest.useRealTimers());

test('neither a late failure nor a failed reload covers the order', async () => {
  const loader = new OrderLoader('order');
  detail.mockReturnValueOnce(new Promise((resolve) => setTimeout(resolve, 100, FAILED)));
  const slow = loader.load('en');
  await loader.load('en');
  await jest.runAllTimersAsync();
  expect(await slow).toBeUndefined();
  detail.mockResolvedValue(FAILED);
  expect(await loader.load('en')).toBe('network_timeout');
  expect(loader.state.read()).toEqual({ order });
});

test('a refund is looked at until it has settled', async () => {
  const loader = new OrderLoader('order');
  status.mockResolvedValueOnce(FAILED).mockResolvedValueOnce(standing('refunded'));
  loader.watchRefund('en');
  await jest.runAllTimersAsync();
  expect(status).toHaveBeenCalledTimes(2);
  expect(loader.state.read().order).toBe(order);
});

test('the watch gives up after six looks, and ends when it is stopped', async () => {
  const loader = new OrderLoader('order');
  loader.watchRefund('en');
  await jest.runAllTimersAsync();
  expect(status).toHaveBeenCalledTimes(6);

  status.mockResolvedValue(standing('refunded'));
  const stop = loader.watchRefund('en');
  jest.advanceTimersByTime(2_500);
  stop();
  await jest.runAllTimersAsync();
  expect(status).toHaveBeenCalledTimes(7);
  expect(detail).not.toHaveBeenCalled();
});
