import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';

import type { BookingApiResult, BookingFailure } from '../bookingApi';
import { readReturnStatus } from '../paymentRecords';
import type { PaymentReturnStatus } from '../paymentTypes';
import { type PaymentReturnUpdate, subscribePaymentReturnPolling } from './paymentReturnPolling';

type Answer = BookingApiResult<PaymentReturnStatus>;

const says = (paymentStatus: string): Answer => ({
  ok: true,
  data: readReturnStatus({ paymentStatus, orderNo: 'TN1' }),
});
const fails = (failure: Partial<BookingFailure>): Answer => ({ ok: false, error: 'x', ...failure });
const pass = (seconds: number) => jest.advanceTimersByTimeAsync(seconds * 1000);

let script: (Answer | Promise<Answer>)[];
/** The second of each poll. */
let polls: number[];
let endings: (() => void)[];

function listen() {
  const updates: PaymentReturnUpdate[] = [];
  const fetchStatus = async () => {
    polls.push(Date.now() / 1000);
    return script.shift() ?? says('pending');
  };
  const leave = subscribePaymentReturnPolling({ orderId: 'order' }, fetchStatus, (update) =>
    updates.push(update),
  );
  endings.push(leave);
  return { updates, leave };
}

beforeEach(() => {
  jest.useFakeTimers({ now: 0 });
  [script, polls, endings] = [[], [], []];
});

afterEach(() => {
  endings.forEach((leave) => leave());
  jest.useRealTimers();
});

test('it asks ever less often, a last time after ten minutes, and then gives up', async () => {
  const { updates } = listen();
  await pass(700);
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
] as const)('after %j it goes on in %i s, with what it knew', async (failure, wait) => {
  script = [says('processing'), fails(failure)];
  const { updates } = listen();
  await pass(20);
  expect(polls[2]).toBe(2 + wait);
  expect(updates[1]).toMatchObject({ phase: 'pending', status: { orderNo: 'TN1' } });
});

test.each([{ status: 404 }, { error: 'missing_session' }])('%j ends it', async (failure) => {
  script = [says('pending'), fails(failure)];
  const { updates } = listen();
  await pass(60);
  expect(polls).toHaveLength(2);
  expect(updates[1]).toMatchObject({ phase: 'unknown', error: expect.any(String), status: {} });
});

test('listeners share it, and its final word until the last of them has left', async () => {
  script = [says('pending'), says('cancelled'), says('paid')];
  const [first, second] = [listen(), listen()];
  await pass(1);
  first.leave();
  await pass(60);
  const late = listen();
  expect(late.updates).toMatchObject([{ phase: 'cancelled' }]);
  expect([first.updates.length, second.updates.length, polls.length]).toEqual([1, 2, 2]);

  second.leave();
  late.leave();
  const fresh = listen();
  first.leave();
  await pass(0);
  expect(fresh.updates).toMatchObject([{ phase: 'paid' }]);
});

test('it rests in the background, and drops the answer that crossed it', async () => {
  let answer = (_: Answer) => {};
  script = [new Promise((resolve) => (answer = resolve)), says('paid')];
  mobileNetworkRuntime.setForeground(false);
  const { updates } = listen();
  await pass(40);
  expect(polls).toEqual([]);

  for (const foreground of [true, false, true]) {
    mobileNetworkRuntime.setForeground(foreground);
    await pass(1);
  }
  answer(says('failed'));
  await pass(0);
  expect(polls).toEqual([40, 43]);
  expect(updates).toMatchObject([{ phase: 'paid' }]);
});
