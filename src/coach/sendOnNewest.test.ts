/*
 * Tests when sendOnNewest repeats a change and which result it then reports. The table covers the
 * kinds of failure and the states of the newest record, and a separate test changes the user
 * during the request.
 */
import { advanceAuthSession } from '@/runtime/network/requestOwnership';
import { testSession } from '@/testing/freshNetwork';

import { VERSION_CONFLICT } from './callCoachApi';
import { sendOnNewest } from './sendOnNewest';

const LOST = { ok: false, error: 'network_timeout', status: 0 } as const;
const OUTDATED = { ok: false, error: VERSION_CONFLICT, status: 409 } as const;
const REFUSED = { ok: false, error: 'INVALID_PROFILE', status: 400 } as const;
const DONE = { ok: true, data: 'done' } as const;
const FOUND = { ok: true, data: undefined } as const;

test.each([
  [LOST, 'saved', 1, FOUND],
  [LOST, 'open', 2, DONE],
  [LOST, 'unknown', 1, LOST],
  [OUTDATED, 'saved', 1, FOUND],
  [OUTDATED, 'open', 2, DONE],
  [OUTDATED, 'conflict', 1, OUTDATED],
  [REFUSED, 'open', 1, REFUSED],
] as const)(
  'after %j with the newest record "%s", the change is sent %i times',
  async (first, status, times, end) => {
    // Only the first attempt gets the failure. A repeated one succeeds, so DONE as the result
    // proves that the second response was returned.
    const send = jest.fn().mockResolvedValueOnce(first).mockResolvedValue(DONE);
    expect(await sendOnNewest(send, async () => status)).toEqual(end);
    expect(send).toHaveBeenCalledTimes(times);
  },
);

test('a change is not sent to the record of the next user', async () => {
  advanceAuthSession(testSession('ann'));
  // The user changes while the request is running, so the check before sending passes and only the
  // one after it can stop the repetition.
  const send = jest.fn().mockImplementation(async () => {
    advanceAuthSession(testSession('bob'));
    return LOST;
  });
  expect(await sendOnNewest(send, async () => 'open')).toBe(LOST);
  expect(send).toHaveBeenCalledTimes(1);
});
