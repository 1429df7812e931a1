/*
 * Tests how a CancellationFlow deals with expiring previews, wrong clocks and refused
 * cancellations. Both order requests are mocked and fake timers control the time. A helper opens a
 * flow, lets the first preview arrive and accepts it; the tests then advance the time or confirm,
 * and check the state or the calls made.
 */
import { DAY_MS } from '@/domain/durations';
import { networkFailure } from '@/runtime/network/networkFailure';

import { cancelOrder, fetchOrderCancellationPreview } from '../../ordersApi';
import { readCancellationPreview } from '../../records/cancellation';
import { CancellationFlow } from './CancellationFlow';

// Jest moves this call above the imports, so the flow receives the mocked functions.
jest.mock('../../ordersApi', () => ({
  cancelOrder: jest.fn(),
  fetchOrderCancellationPreview: jest.fn(),
}));

const previews = jest.mocked(fetchOrderCancellationPreview);
const execute = jest.mocked(cancelOrder);

/**
 * Each preview expires lifetimeMs after its own request, so a replacement lasts as long as the
 * first. A negative value makes it arrive already expired.
 */
async function opened(lifetimeMs = 60_000, more: object = {}) {
  previews.mockImplementation(async () => {
    const expiresAt = new Date(Date.now() + lifetimeMs).toISOString();
    const preview = { canExecute: true, previewToken: 'token', expiresAt, ...more };
    return { ok: true, data: readCancellationPreview(preview) };
  });
  const flow = new CancellationFlow('order');
  flow.open();
  // Advancing by 0 lets the mocked response arrive without moving the clock.
  await jest.advanceTimersByTimeAsync(0);
  flow.acknowledge(true);
  return flow;
}

beforeEach(() => {
  jest.useFakeTimers();
  previews.mockReset();
  execute.mockReset();
});
afterEach(() => jest.useRealTimers());

test('replaces an expired preview, which must be accepted again, until the sheet closes', async () => {
  const flow = await opened();
  // The lifetime of 60,000 ms plus the margin of 50 ms is exactly when the timer fires.
  await jest.advanceTimersByTimeAsync(60_050);
  expect(flow.state.read()).toMatchObject({ phase: 'ready', refreshed: true, acknowledged: false });
  flow.stop();
  await jest.advanceTimersByTimeAsync(DAY_MS);
  expect(previews).toHaveBeenCalledTimes(2);
});

// With -60,000 the timer fires after 50 ms, with 2,000 after 2,050 ms; the second preview is again
// under a minute from expiry, so loading ends at 2. Thirty days exceed the longest timer of 24, so
// none is set and 1 load remains.
test.each([
  ['ahead', -60_000, 2],
  ['ahead by almost the lifetime of a preview', 2_000, 2],
  ['far behind', 30 * DAY_MS, 1],
])('a clock that is %s does not cause repeated previews', async (_, lifetimeMs, loads) => {
  const flow = await opened(lifetimeMs);
  await jest.advanceTimersByTimeAsync(10_000);
  expect(previews).toHaveBeenCalledTimes(loads);
  expect(flow.state.read().phase).toBe('ready');
});

// A stale preview is replaced, a blocked one is removed, and a timeout keeps it.
test.each<[Awaited<ReturnType<typeof cancelOrder>>, object]>([
  [
    { ok: false, error: 'PREVIEW_STALE', status: 409 },
    { phase: 'ready', refreshed: true, acknowledged: false, error: undefined },
  ],
  [
    { ok: true, data: { success: false, status: 'blocked', error: 'LATE_NONREFUNDABLE' } },
    { phase: 'blocked', error: 'LATE_NONREFUNDABLE', preview: undefined },
  ],
  [networkFailure('timeout'), { phase: 'failed', preview: { previewToken: 'token' } }],
])('does not cancel the order after the response %j', async (response, state) => {
  const flow = await opened();
  execute.mockResolvedValue(response);
  expect(await flow.confirm()).toBeUndefined();
  expect(flow.state.read()).toMatchObject(state);
});

test('never executes a preview without a token', async () => {
  // The preview is executable and ticked, so only the missing token holds the request back.
  await (await opened(60_000, { previewToken: null })).confirm();
  expect(execute).not.toHaveBeenCalled();
});
