import { createAccountExportCleanupScheduler } from './cleanupScheduler';

beforeEach(() => jest.useFakeTimers({ now: 0 }));
afterEach(() => jest.useRealTimers());

function newScheduler() {
  const setTimer = jest.fn((run: () => void, milliseconds: number) =>
    setTimeout(run, milliseconds),
  );
  return {
    ...createAccountExportCleanupScheduler({ now: Date.now, setTimer, clearTimer: clearTimeout }),
    waits: () => setTimer.mock.calls.map(([, milliseconds]) => milliseconds),
  };
}

test('one timer serves all keys, always for the earliest', async () => {
  const { schedule, cancel, waits } = newScheduler();
  const [late, soon] = [jest.fn(), jest.fn()];
  schedule('late', 20_000, late);
  schedule('soon', 10_000, soon);
  expect(jest.getTimerCount()).toBe(1);
  await jest.advanceTimersByTimeAsync(4_000);
  cancel('soon');
  expect(waits()).toEqual([20_000, 10_000, 16_000]);
  await jest.advanceTimersByTimeAsync(16_000);
  expect(soon).not.toHaveBeenCalled();
  expect(late).toHaveBeenCalledTimes(1);
  expect(jest.getTimerCount()).toBe(0);
});

test('a key that is scheduled again keeps its earlier deadline and takes the new job', async () => {
  const { schedule } = newScheduler();
  const [first, second] = [jest.fn(), jest.fn()];
  schedule('key', 1_000, first);
  schedule('key', 9_000, second);
  for (const deadline of [-1, 0.5, NaN]) schedule('key', deadline, first);
  await jest.advanceTimersByTimeAsync(1_000);
  expect(first).not.toHaveBeenCalled();
  expect(second).toHaveBeenCalledTimes(1);
});

test('a deadline beyond what a timer can wait for is reached in steps', async () => {
  const { schedule, waits } = newScheduler();
  const run = jest.fn();
  schedule('key', 3_000_000_000, run);
  await jest.advanceTimersByTimeAsync(2_147_000_000);
  expect(run).not.toHaveBeenCalled();
  expect(waits()).toEqual([2_147_000_000, 853_000_000]);
  await jest.advanceTimersByTimeAsync(853_000_000);
  expect(run).toHaveBeenCalledTimes(1);
});

test('due jobs all run, whatever becomes of one', async () => {
  const { schedule, runDue } = newScheduler();
  const run = jest.fn();
  schedule('broken', 1, () => Promise.reject(new Error('broken')));
  schedule('due', 2, run);
  schedule('later', 3, run);
  await runDue(2);
  expect(run).toHaveBeenCalledTimes(1);
});
