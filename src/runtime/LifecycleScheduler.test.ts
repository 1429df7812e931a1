import {
  createLifecycleScheduler,
  type LifecycleScheduler,
  type LifecycleTick,
} from './LifecycleScheduler';

const FIVE_MINUTES = 300_000;
const calls: string[] = [];
const log = (name: string) => (tick: LifecycleTick) => void calls.push(`${name}:${tick.reason}`);

beforeEach(() => {
  calls.length = 0;
  jest.useFakeTimers({ now: Date.UTC(2026, 0, 15, 12, 3, 20) });
});

afterEach(() => jest.useRealTimers());

test('ticks at the multiples of its interval, with one timer for all', () => {
  const scheduler = createLifecycleScheduler({ intervalMs: FIVE_MINUTES });
  scheduler.subscribe('a', log('a'));
  scheduler.subscribe('b', log('b'));
  expect(jest.getTimerCount()).toBe(1);
  jest.advanceTimersByTime(100_000 - 1);
  expect(calls).toEqual([]);
  jest.advanceTimersByTime(1);
  expect(calls).toEqual(['a:tick', 'b:tick']);
  jest.advanceTimersByTime(FIVE_MINUTES - 1);
  expect(calls).toHaveLength(2);
  jest.advanceTimersByTime(1);
  expect(calls).toHaveLength(4);
});

test('waits a whole interval when it starts at a multiple', () => {
  jest.setSystemTime(Date.UTC(2026, 0, 15, 12, 5));
  createLifecycleScheduler({ intervalMs: FIVE_MINUTES }).subscribe('a', log('a'));
  jest.advanceTimersByTime(FIVE_MINUTES - 1);
  expect(calls).toEqual([]);
  jest.advanceTimersByTime(1);
  expect(calls).toEqual(['a:tick']);
});

test('wakes all listeners once at the time that one of them requested', () => {
  const scheduler = createLifecycleScheduler({ intervalMs: FIVE_MINUTES });
  scheduler.subscribe('a', log('a'), Date.now());
  scheduler.subscribe('b', log('b'), Date.now() + 1500);
  jest.advanceTimersByTime(1499);
  expect(calls).toEqual([]);
  jest.advanceTimersByTime(1);
  expect(calls).toEqual(['a:tick', 'b:tick']);
  jest.advanceTimersByTime(100_000 - 1501);
  expect(calls).toHaveLength(2);
  jest.advanceTimersByTime(1);
  expect(calls).toHaveLength(4);
});

test('stops in the background, and calls all listeners at once on return', () => {
  const scheduler = createLifecycleScheduler({ intervalMs: FIVE_MINUTES });
  scheduler.subscribe('a', log('a'));
  scheduler.setForeground(false);
  scheduler.subscribe('b', log('b'));
  expect(jest.getTimerCount()).toBe(0);
  scheduler.setForeground(true);
  scheduler.setForeground(true);
  expect(calls).toEqual(['a:foreground', 'b:foreground']);
  expect(jest.getTimerCount()).toBe(1);
});

test('unsubscribing a replaced listener does not remove the new one', () => {
  const scheduler = createLifecycleScheduler({ intervalMs: FIVE_MINUTES });
  const endFirst = scheduler.subscribe('a', log('first'));
  scheduler.subscribe('b', log('b'));
  const endSecond = scheduler.subscribe('a', log('second'));
  endFirst();
  jest.advanceTimersByTime(100_000);
  expect(calls).toEqual(['second:tick', 'b:tick']);
  endSecond();
  scheduler.retire();
  expect(jest.getTimerCount()).toBe(0);
});

test.each([
  ['entering the background', (scheduler: LifecycleScheduler) => scheduler.setForeground(false)],
  ['the end of all subscriptions', (scheduler: LifecycleScheduler) => scheduler.retire()],
])('a tick is no longer current after %s', (_name, overtake) => {
  const scheduler = createLifecycleScheduler({ intervalMs: FIVE_MINUTES });
  const ticks: LifecycleTick[] = [];
  scheduler.subscribe('a', (tick) => {
    ticks.push(tick);
    overtake(scheduler);
  });
  scheduler.subscribe('b', log('b'));
  jest.advanceTimersByTime(100_000);
  expect(ticks[0]?.isCurrent()).toBe(false);
  expect(calls).toEqual([]);
  expect(jest.getTimerCount()).toBe(0);
});

test('continues when a listener throws or rejects', async () => {
  const scheduler = createLifecycleScheduler({ intervalMs: FIVE_MINUTES });
  scheduler.subscribe('a', () => {
    throw new Error('at once');
  });
  scheduler.subscribe('b', () => Promise.reject(new Error('later')));
  scheduler.subscribe('c', log('c'));
  await jest.advanceTimersByTimeAsync(100_000);
  expect(calls).toEqual(['c:tick']);
  expect(jest.getTimerCount()).toBe(1);
});
