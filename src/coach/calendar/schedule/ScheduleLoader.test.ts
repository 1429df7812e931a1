import { recordChanges } from '@/runtime/recordChanges';

import { type AvailabilitySnapshot, fetchAvailability } from '../../coachAvailabilityApi';
import {
  cachedSchedule,
  prefetchScheduleWindow,
  scheduleFetchWindow,
  type ScheduleQuery,
  setScheduleCacheEntry,
} from './scheduleCache';
import { ScheduleLoader } from './ScheduleLoader';

jest.mock('../../coachAvailabilityApi');

const snapshot = (version: number): AvailabilitySnapshot => ({
  slots: [],
  version,
  timezone: 'Asia/Tokyo',
  summary: { availableHours30d: 0 },
});
const queryOf = (anchor: string, timezone = 'Europe/London'): ScheduleQuery => ({
  ownerId: 'coach',
  timezone,
  locale: 'en',
  ...scheduleFetchWindow(anchor),
});

/** Each pending request, which the test completes with a version, or fails by passing none. */
let requests: ((version?: number) => void)[];

beforeEach(() => {
  jest.useFakeTimers({ now: Date.parse('2025-03-09T20:00:00Z') });
  recordChanges.notify('coachTimes');
  requests = [];
  jest.mocked(fetchAvailability).mockImplementation(
    () =>
      new Promise((resolve) => {
        const failure = { ok: false, error: 'network_offline', status: 0 } as const;
        requests.push((version) =>
          resolve(version ? { ok: true, data: snapshot(version) } : failure),
        );
      }),
  );
});
afterEach(() => jest.useRealTimers());

test.each([
  ['2025-01-05', '2024-12-18', '2025-03-15'],
  ['2025-04-30', '2025-02-15', '2025-05-15'],
  ['2025-12-31', '2025-10-18', '2026-01-15'],
])('%s belongs to the window from %s to %s', (anchor, fromKey, toKey) => {
  expect(scheduleFetchWindow(anchor)).toEqual({ fromKey, toKey });
});

test('only the first snapshot selects the current date at the resort, and it is cached for both zones for a minute', async () => {
  const schedule = new ScheduleLoader();
  const first = schedule.loadCoachSchedule(queryOf('2025-03-09'));
  requests[0]?.(1);
  await first;
  expect(schedule.state.read()).toMatchObject({ zone: 'Asia/Tokyo', anchor: '2025-03-10' });

  schedule.state.change({ anchor: '2025-04-01' });
  await schedule.loadCoachSchedule(queryOf('2025-04-01', 'Asia/Tokyo'));
  expect(requests).toHaveLength(1);

  jest.advanceTimersByTime(60_000);
  const later = schedule.loadCoachSchedule(queryOf('2025-04-01', 'Asia/Tokyo'));
  requests[1]?.();
  await later;
  expect(schedule.state.read().anchor).toBe('2025-04-01');
  expect(schedule.record.read()).toMatchObject({
    data: { data: { version: 1 } },
    error: 'network_offline',
  });
});

test('the next morning the schedule opens on the new day, also without a connection, and a return always loads anew', async () => {
  const schedule = new ScheduleLoader();
  const query = queryOf('2025-03-09', 'Asia/Tokyo');
  const loads = [schedule.refresh(query)];
  requests[0]?.(1);
  await loads[0];
  loads.push(schedule.refresh(query));
  expect(requests).toHaveLength(2);
  requests[1]?.(2);
  await loads[1];
  expect(schedule.state.read().anchor).toBe('2025-03-10');

  schedule.state.change({ selected: '2025-03-11' });
  jest.advanceTimersByTime(19 * 3_600_000);
  const later = schedule.refresh(query);
  requests[2]?.();
  await later;
  expect(schedule.state.read()).toMatchObject({ anchor: '2025-03-11', selected: '2025-03-11' });
});

test('a load reuses a running prefetch, but not a request that it aborted itself', async () => {
  const schedule = new ScheduleLoader();
  const both = [
    prefetchScheduleWindow(queryOf('2025-05-01')),
    schedule.loadCoachSchedule(queryOf('2025-05-01')),
  ];
  expect(requests).toHaveLength(1);

  const query = queryOf('2025-03-09');
  const loads = [schedule.loadCoachSchedule(query), schedule.retry(query)];
  [3, 2, 1].forEach((version) => requests[version - 1]?.(version));
  await Promise.all([...both, ...loads]);
  expect(schedule.record.read()).toMatchObject({ data: { data: { version: 3 } }, loading: false });
  expect(cachedSchedule(queryOf('2025-05-01'))?.data.version).toBe(1);
});

test('a prefetch that started before a write is neither cached nor reused', async () => {
  const schedule = new ScheduleLoader();
  const [before, after] = [queryOf('2025-01-01'), queryOf('2025-05-01')];
  const prefetches = [before, after].map(prefetchScheduleWindow);
  recordChanges.notify('coachTimes');
  const load = schedule.retry(after);
  expect(requests).toHaveLength(3);

  requests[2]?.(2);
  await load;
  requests.slice(0, 2).forEach((respond) => respond(1));
  await Promise.all(prefetches);
  expect(schedule.record.read().data?.data.version).toBe(2);
  expect(cachedSchedule(after)?.data.version).toBe(2);
  expect(cachedSchedule(before)).toBeUndefined();
});

test.each([
  ['a booking', 'orders'],
  ['a move to another time zone', 'coach'],
] as const)(
  'a load that started before %s is shown, but the next visit loads again',
  async (_, records) => {
    const schedule = new ScheduleLoader();
    const query = queryOf('2025-03-09', 'Asia/Tokyo');
    const first = schedule.loadCoachSchedule(query);
    recordChanges.notify(records);
    requests[0]?.(1);
    await first;
    expect(schedule.record.read().data?.data.version).toBe(1);

    const next = schedule.loadCoachSchedule(query);
    requests[1]?.(2);
    await next;
    expect(schedule.record.read().data?.data.version).toBe(2);
  },
);

test('a thirteenth window replaces the oldest one under both of its keys', () => {
  for (let year = 2000; year < 2013; year += 1) {
    setScheduleCacheEntry(queryOf(`${year}-01-01`), snapshot(1));
    jest.advanceTimersByTime(1);
  }
  const isKept = (date: string) =>
    ['Europe/London', 'Asia/Tokyo'].map((zone) => Boolean(cachedSchedule(queryOf(date, zone))));
  expect(isKept('2000-01-01')).toEqual([false, false]);
  expect(isKept('2001-01-01')).toEqual([true, true]);
});
