import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';
import { recordChanges } from '@/runtime/recordChanges';
import { userAuth } from '@/testing/testAuth';

import { followPayment } from './followPayment';

const { advanceAuthSession, setForeground } = mobileNetworkRuntime;
const advance = (seconds: number) => jest.advanceTimersByTimeAsync(seconds * 1000);

test('reloads orders for a minute after a payment and each return, until the user signs out', async () => {
  jest.useFakeTimers({ now: 0 });
  advanceAuthSession(userAuth('mia').session);
  let reloads: number[] = [];
  recordChanges.subscribe('orders', () => reloads.push(Date.now() / 1000));

  followPayment();
  await advance(1);
  followPayment();
  await advance(100);
  expect(reloads).toEqual([0, 1, 6, 11, 21, 31, 41, 61]);

  reloads = [];
  setForeground(false);
  setForeground(true);
  await advance(11);
  expect(reloads).toEqual([106, 111]);

  advanceAuthSession(null);
  expect(jest.getTimerCount()).toBe(0);
  setForeground(false);
  setForeground(true);
  await advance(100);
  expect(reloads).toHaveLength(2);
});
