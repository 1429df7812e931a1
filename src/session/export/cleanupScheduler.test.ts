/*
 * Checks the scheduler on a fake clock: one timer for many jobs, replaced jobs, very long waits
 * and failing jobs.
 */
import { createAccountExportCleanupScheduler } from './cleanupScheduler';

// The clock starts at 0, so a deadline equals the delay until it.
beforeEach(() => jest.useFakeTimers({ now: 0 }));
afterEach(() => jest.useRealTimers());

test('a single timer runs for the earliest of all deadlines', async () => {
  const { schedule, cancel } = createAccountExportCleanupScheduler();
  const [late, soon, never] = [jest.fn(), jest.fn(), jest.fn()];
  schedule('late', 20_000, late);
  // Moves the timer from 20,000 forward to 5,000; "soon" then leaves it alone, and the
  // cancellation sets it back to 10,000.
  schedule('never', 5_000, never);
  schedule('soon', 10_000, soon);
  expect(jest.getTimerCount()).toBe(1);
  cancel('never');
  await jest.advanceTimersByTimeAsync(10_000);
  expect([soon, late].map((run) => run.mock.calls.length)).toEqual([1, 0]);
  await jest.advanceTimersByTimeAsync(10_000);
  expect([soon, late].map((run) => run.mock.calls.length)).toEqual([1, 1]);
  expect(never).not.toHaveBeenCalled();
  expect(jest.getTimerCount()).toBe(0);
});

test('a key that is scheduled again keeps its earlier deadline but runs the new job', async () => {
  const { schedule } = createAccountExportCleanupScheduler();
  const [first, second] = [jest.fn(), jest.fn()];
  schedule('key', 1_000, first);
  schedule('key', 9_000, second);
  // Not one of these is a non-negative integer, so the calls are ignored. Otherwise they would put
  // the first job back.
  for (const deadline of [-1, 0.5, NaN]) schedule('key', deadline, first);
  await jest.advanceTimersByTimeAsync(1_000);
  expect(first).not.toHaveBeenCalled();
  expect(second).toHaveBeenCalledTimes(1);
});

test('reaches a deadline beyond the longest timer delay in steps', async () => {
  const { schedule } = createAccountExportCleanupScheduler();
  const run = jest.fn();
  // The first timer waits 2,147,000,000 ms, finds nothing due and is followed by one for the
  // remaining 853,000,000.
  schedule('key', 3_000_000_000, run);
  await jest.advanceTimersByTimeAsync(3_000_000_000 - 1);
  expect(run).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(1);
  expect(run).toHaveBeenCalledTimes(1);
});

test('runs all due jobs, even if one of them fails', async () => {
  const { schedule } = createAccountExportCleanupScheduler();
  const run = jest.fn();
  // Due at the same time as the other job and started before it, so its rejection would show if it
  // stopped the run.
  schedule('broken', 1, () => Promise.reject(new Error('broken')));
  schedule('due', 1, run);
  await jest.advanceTimersByTimeAsync(1);
  expect(run).toHaveBeenCalledTimes(1);
});
