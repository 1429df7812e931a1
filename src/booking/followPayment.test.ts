import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';
import { recordChanges } from '@/runtime/recordChanges';
import { userAuth } from '@/testing/testAuth';

import { followPayment } from './followPayment';
import { fetchOrderVersion } from './paymentApi';

jest.mock('./paymentApi');

const { advanceAuthSession, setForeground } = mobileNetworkRuntime;
const seconds = () => Date.now() / 1000;
const advance = (time: number) => jest.advanceTimersByTimeAsync(time * 1000);

test('checks the order for a minute after a payment and each return, until the user signs out', async () => {
  jest.useFakeTimers({ now: 0 });
  advanceAuthSession(userAuth('mia').session);
  let checks: number[] = [];
  const reloads: number[] = [];
  recordChanges.subscribe('orders', () => reloads.push(seconds()));
  jest.mocked(fetchOrderVersion).mockImplementation(async () => {
    checks.push(seconds());
    return { ok: true, data: seconds() < 30 ? 'unpaid' : 'paid' };
  });

  followPayment('order');
  await advance(1);
  followPayment('order');
  await advance(99);
  expect(checks).toEqual([0, 1, 3, 6, 11, 21, 41, 61]);
  expect(reloads).toEqual([0, 1, 41]);

  checks = [];
  setForeground(false);
  setForeground(true);
  await advance(6);
  expect(checks).toEqual([102, 105]);

  advanceAuthSession(null);
  expect(jest.getTimerCount()).toBe(0);
  setForeground(false);
  setForeground(true);
  await advance(100);
  expect(checks).toHaveLength(2);
});
