import { createAccountExportCleanupScheduler } from './AccountExportCleanupScheduler';

beforeEach(() => jest.useFakeTimers({ now: 0 }));
afterEach(() => jest.useRealTimers());

test('a single timer runs for the earliest of all deadlines', async () => {
  const scheduler = createAccountExportCleanupScheduler();
  const [late, soon, never] = [jest.fn(), jest.fn(), jest.fn()];
  scheduler.schedule('late', 20_000, late);
  scheduler.schedule('never', 5_000, never);
  scheduler.schedule('soon', 10_000, soon);
  expect(jest.getTimerCount()).toBe(1);
  scheduler.cancel('never');
  await jest.advanceTimersByTimeAsync(10_000);
  expect([soon, late].map((run) => run.mock.calls.length)).toEqual([1, 0]);
  await jest.advanceTimersByTimeAsync(10_000);
  expect([soon, late].map((run) => run.mock.calls.length)).toEqual([1, 1]);
  expect(never).not.toHaveBeenCalled();
  expect(jest.getTimerCount()).toBe(0);
});

test('a key that is scheduled again keeps its earlier deadline but runs the new job', async () => {
  const scheduler = createAccountExportCleanupScheduler();
  const [first, second] = [jest.fn(), jest.fn()];
  scheduler.schedule('key', 1_000, first);
  scheduler.schedule('key', 9_000, second);
  for (const deadline of [-1, 0.5, NaN]) scheduler.schedule('key', deadline, first);
  await jest.advanceTimersByTimeAsync(1_000);
  expect(first).not.toHaveBeenCalled();
  expect(second).toHaveBeenCalledTimes(1);
});

test('reaches a deadline beyond the longest timer delay in steps', async () => {
  const scheduler = createAccountExportCleanupScheduler();
  const run = jest.fn();
  scheduler.schedule('key', 3_000_000_000, run);
  await jest.advanceTimersByTimeAsync(3_000_000_000 - 1);
  expect(run).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(1);
  expect(run).toHaveBeenCalledTimes(1);
});

test('runs all due jobs, even if one of them fails', async () => {
  const scheduler = createAccountExportCleanupScheduler();
  const run = jest.fn();
  scheduler.schedule('broken', 1, () => Promise.reject(new Error('broken')));
  scheduler.schedule('due', 1, run);
  await jest.advanceTimersByTimeAsync(1);
  expect(run).toHaveBeenCalledTimes(1);
});
