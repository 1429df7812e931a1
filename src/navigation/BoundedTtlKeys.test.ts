import { createBoundedTtlKeys } from './BoundedTtlKeys';

afterEach(() => jest.useRealTimers());

test('forgets the oldest key above the maximum size, and every key after its time to live', () => {
  jest.useFakeTimers({ now: 0 });
  const keys = createBoundedTtlKeys({ maxSize: 2, ttlMs: 1000 });
  keys.add('a');
  keys.add('b');
  jest.setSystemTime(400);
  keys.add('a');
  keys.add('c');
  expect(['a', 'b', 'c'].map((key) => keys.has(key))).toEqual([true, false, true]);

  jest.setSystemTime(1399);
  expect(keys.has('a')).toBe(true);
  jest.setSystemTime(1400);
  expect(keys.has('a')).toBe(false);
});
