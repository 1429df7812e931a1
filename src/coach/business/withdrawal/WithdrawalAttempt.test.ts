/*
 * Checks that an attempt stops when another user signs in during its first request, by counting
 * requests and reading the stored attempt.
 */
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';
import { testSession } from '@/testing/freshNetwork';

import { readPendingWithdrawal } from './pendingWithdrawalStore';
import { submitAttempt } from './WithdrawalAttempt';

const ann = testSession('ann');
const bob = testSession('bob');
/**
 * Jest lets the hoisted mock factory use this variable because of its `mock` prefix.
 */
let mockSession = ann;
jest.mock('@/runtime/backend/supabaseClient', () => ({
  getSupabase: () => ({ auth: { getSession: async () => ({ data: { session: mockSession } }) } }),
}));

test('the next user neither looks up nor repeats an attempt', async () => {
  // The user changes before the 404 arrives, which would otherwise make the attempt send its
  // request again.
  const server = jest.spyOn(globalThis, 'fetch').mockImplementation(async () => {
    mockSession = bob;
    mobileNetworkRuntime.advanceAuthSession(bob);
    return new Response('{"error":"WITHDRAWAL_NOT_FOUND"}', { status: 404 });
  });
  mobileNetworkRuntime.advanceAuthSession(ann);
  const attempt = {
    idempotencyKey: 'key',
    method: 'bank_transfer',
    payoutAccountId: 'account',
    amountMinor: 5000,
    createdAt: '',
  } as const;
  expect(await submitAttempt('ann', attempt, false)).toMatchObject({ kind: 'unknown' });
  expect(server).toHaveBeenCalledTimes(1);
  // An unknown outcome keeps the attempt stored for Ann.
  expect(await readPendingWithdrawal('ann')).toMatchObject({ idempotencyKey: 'key' });
});
