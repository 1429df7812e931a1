import type { ApiFailure, ApiResult } from '@/runtime/network/apiClient';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';
import { MISSING_SESSION } from '@/runtime/network/networkFailure';

import { readReturnStatus } from '../paymentRecords';
import type { PaymentReturnStatus } from '../paymentTypes';
import type { PaymentReturnUpdate } from './PaymentPoller';
import { subscribePaymentReturnPolling } from './paymentReturnPolling';

type StatusResponse = ApiResult<PaymentReturnStatus>;

const statusResponse = (paymentStatus: string): StatusResponse => ({
  ok: true,
  data: readReturnStatus({ paymentStatus, orderNo: 'TN1' }),
});
const failedResponse = (failure: Partial<ApiFailure>): StatusResponse => ({
  ok: false,
  error: 'x',
  status: 0,
  ...failure,
});
const advance = (seconds: number) => jest.advanceTimersByTimeAsync(seconds * 1000);

let script: (StatusResponse | Promise<StatusResponse>)[];
/** The time of each poll in seconds. */
let polls: number[];
let subscriptions: (() => void)[];

function subscribe() {
  const updates: PaymentReturnUpdate[] = [];
  const fetchStatus = async () => {
    polls.push(Date.now() / 1000);
    return script.shift() ?? statusResponse('pending');
  };
  const unsubscribe = subscribePaymentReturnPolling({ orderId: 'order' }, fetchStatus, (update) =>
    updates.push(update),
  );
  subscriptions.push(unsubscribe);
  return { updates, unsubscribe };
}

beforeEach(() => {
  jest.useFakeTimers({ now: 0 });
  [script, polls, subscriptions] = [[], [], []];
});

afterEach(() => {
  subscriptions.forEach((unsubscribe) => unsubscribe());
  jest.useRealTimers();
});

test('polls less and less often, and stops after ten minutes', async () => {
  const { updates } = subscribe();
  await advance(700);
  expect(polls.slice(0, 7)).toEqual([0, 2, 5, 10, 18, 33, 63]);
  expect(polls[7]).toBeGreaterThanOrEqual(88);
  expect(polls[7]).toBeLessThanOrEqual(93);
  expect(polls.at(-1)).toBe(600);
  expect(updates.at(-1)).toMatchObject({ phase: 'unknown', exhausted: true, status: {} });
});

test.each([
  [{ status: 0, failure: 'offline' }, 15],
  [{ status: 503, retryAfterMs: 1000 }, 2],
  [{ status: 503, retryAfterMs: 5000 }, 5],
  [{ status: 429, retryAfterMs: 0 }, 3],
] as const)('after %j, it polls again in %i s and keeps the last status', async (failure, wait) => {
  script = [statusResponse('processing'), failedResponse(failure)];
  const { updates } = subscribe();
  await advance(20);
  expect(polls[2]).toBe(2 + wait);
  expect(updates[1]).toMatchObject({ phase: 'pending', status: { orderNo: 'TN1' } });
});

test.each([{ status: 404 }, MISSING_SESSION])('%j stops polling', async (failure) => {
  script = [statusResponse('pending'), failedResponse(failure)];
  const { updates } = subscribe();
  await advance(60);
  expect(polls).toHaveLength(2);
  expect(updates[1]).toMatchObject({ phase: 'unknown', error: expect.any(String), status: {} });
});

test('subscribers share a poller and its final update until all have unsubscribed', async () => {
  script = [statusResponse('failed'), statusResponse('paid'), statusResponse('paid')];
  const [first, second] = [subscribe(), subscribe()];
  await advance(1);
  first.unsubscribe();
  await advance(60);
  const late = subscribe();
  expect(late.updates).toMatchObject([{ phase: 'paid' }]);
  expect(second.updates).toMatchObject([{ phase: 'failed' }, { phase: 'paid' }]);
  expect([first.updates.length, polls.length]).toEqual([1, 2]);

  second.unsubscribe();
  late.unsubscribe();
  const fresh = subscribe();
  first.unsubscribe();
  await advance(0);
  expect(fresh.updates).toMatchObject([{ phase: 'paid' }]);
});

test('pauses in the background, and discards the response to a request from before', async () => {
  let respond = (_: StatusResponse) => {};
  script = [new Promise((resolve) => (respond = resolve)), statusResponse('paid')];
  mobileNetworkRuntime.setForeground(false);
  const { updates } = subscribe();
  await advance(40);
  expect(polls).toEqual([]);

  for (const foreground of [true, false, true]) {
    mobileNetworkRuntime.setForeground(foreground);
    await advance(1);
  }
  respond(statusResponse('failed'));
  await advance(0);
  expect(polls).toEqual([40, 43]);
  expect(updates).toMatchObject([{ phase: 'paid' }]);
});
