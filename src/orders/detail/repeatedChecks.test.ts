import { repeatedChecks } from './repeatedChecks';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test.each([
  ['end after six', undefined, 6],
  ['continue at a slower pace', 30_000, 8],
])('the checks %s, and can be stopped', async (_, laterMs, count) => {
  const check = jest.fn(async () => undefined);
  const stop = repeatedChecks(check, laterMs);
  await jest.advanceTimersByTimeAsync(25_500 + 60_000);
  expect(check).toHaveBeenCalledTimes(count);
  stop();
  await jest.runAllTimersAsync();
  expect(check).toHaveBeenCalledTimes(count);
});

test('starts no further check when stopped during one', async () => {
  const check = jest.fn(async () => stop());
  const stop = repeatedChecks(check, 30_000);
  await jest.runAllTimersAsync();
  expect(check).toHaveBeenCalledTimes(1);
});
