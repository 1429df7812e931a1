/*
 * Runs the coach API functions against a faked `fetchWebApi`, so their own unwrapping and parsing
 * is what gets checked. Each test sets one response, which every call in it receives.
 */
import { fetchWebApi } from '@/runtime/network/webApiClient';

import { callCoachApi } from './callCoachApi';
import { fetchAvailability, saveAvailabilityBatch } from './coachAvailabilityApi';
import { fetchPricing } from './coachPricingApi';
import { fetchLaunchBootstrap } from './launchBootstrapApi';
import { fetchCoachDraft } from './onboarding/application/applicationApi';

jest.mock('@/runtime/network/webApiClient', () => ({ fetchWebApi: jest.fn() }));

const respondWith = (data: object) =>
  jest.mocked(fetchWebApi).mockResolvedValue({ ok: true, data });

// Drops recorded calls as well as the response. The idempotency test reads the first two calls,
// which would otherwise belong to earlier tests.
beforeEach(() => jest.mocked(fetchWebApi).mockReset());

// A truthy `ok` such as 1 is enough for success. A failure gets status 400 and keeps its own error
// text, or `request_failed` if it has none.
test.each([
  [
    { ok: 1, data: 2 },
    { ok: true, data: 2 },
  ],
  [{ ok: false }, { ok: false, error: 'request_failed', status: 400 }],
  [
    { ok: false, error: 'not so-good' },
    { ok: false, error: 'not so-good', status: 400 },
  ],
])('unwraps the response %j', async (envelope, result) => {
  respondWith(envelope);
  expect(await callCoachApi('/a')).toEqual(result);
});

test('a response without data fails a read but not a write, and each write has its own key', async () => {
  respondWith({ ok: true });
  expect((await saveAvailabilityBatch([], 1)).ok).toBe(true);
  await saveAvailabilityBatch([], 1);
  const [first, second] = jest.mocked(fetchWebApi).mock.calls.map(([, request]) => request?.body);
  expect(first).not.toBe(second);
  expect((await fetchLaunchBootstrap()).ok).toBe(false);
});

// `{}` passes the check for a record, so the rejection has to come from each reader, for example
// because `slots` or `policy` is absent.
test('rejects an empty record as a calendar, a price list or an application', async () => {
  respondWith({ ok: true, data: {} });
  const reads = [fetchAvailability('', '', 'UTC', 'en'), fetchPricing(), fetchCoachDraft()];
  for (const read of reads) expect(await read).toMatchObject({ error: 'COACH_RESPONSE_INVALID' });
});
