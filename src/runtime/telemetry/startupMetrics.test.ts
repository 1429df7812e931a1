/*
 * Records startup measurements, compares the raw stored JSON, and checks how runs replace and end
 * one another. The stored list is cleared before each test, but the current run is a module
 * variable that lives on, so the tests ask for its trace id or begin runs of their own.
 */
import { keyValueStore } from '@/platform/keyValueStore';

import {
  currentStartupMetricRun,
  finishStartupMetricRun,
  recordStartupMetric,
  resetStartupMetricRunForRetry,
} from './startupMetrics';
// Loaded first, as in the app, because it creates the trace ids.
import './errorTelemetry';

async function stored(): Promise<Record<string, unknown>[]> {
  return JSON.parse((await keyValueStore.getItem(STARTUP_METRICS_KEY)) ?? '[]');
}

const STARTUP_METRICS_KEY = 'alpinix.telemetry.startup.v1';

beforeEach(() => keyValueStore.removeItem(STARTUP_METRICS_KEY));

test('records stages with the trace id of the run, and limits each duration to ten seconds', async () => {
  const { traceId } = currentStartupMetricRun();
  // The calls do not wait for one another, yet the list must hold all three in call order.
  await Promise.all([
    recordStartupMetric({ stage: 'session', outcome: 'success', startedAt: 10, endedAt: 52.6 }),
    recordStartupMetric({
      stage: 'role',
      outcome: 'timeout',
      errorCode: 'ROLE_UNAVAILABLE',
      startedAt: 0,
      endedAt: 12_000,
    }),
    recordStartupMetric({ stage: 'cache', outcome: 'success', startedAt: 5, endedAt: 1 }),
  ]);
  const shared = {
    schema_version: 1,
    event_type: 'mobile.startup',
    occurred_at: expect.any(String),
    trace_id: traceId,
  };
  const good = { outcome: 'success', error_code: 'NONE' };
  // 52.6 - 10 = 42.6 rounds to 43, 12,000 is cut to 10,000, and 1 - 5 = -4 is raised to 0.
  expect(await stored()).toEqual([
    { ...shared, ...good, stage: 'session', duration_ms: 43 },
    {
      ...shared,
      stage: 'role',
      outcome: 'timeout',
      error_code: 'ROLE_UNAVAILABLE',
      duration_ms: 10_000,
    },
    { ...shared, ...good, stage: 'cache', duration_ms: 0 },
  ]);
});

test('drops invalid stored measurements', async () => {
  const measure = () => recordStartupMetric({ stage: 'total', outcome: 'success', startedAt: 0 });
  await measure();
  const [event] = await stored();
  // Each entry spoils one field of an otherwise valid event, so each check has to reject on its
  // own.
  const broken = [{ stage: 'lunch' }, { outcome: 'fine' }, { error_code: 7 }, { duration_ms: -1 }];
  await keyValueStore.setItem(
    STARTUP_METRICS_KEY,
    JSON.stringify([...broken.map((fields) => ({ ...event, ...fields })), event]),
  );
  // The next update filters the list it reads before adding to it, which is what removes the
  // broken entries from storage.
  await measure();
  expect(await stored()).toEqual([event, expect.anything()]);
});

test('has one run at a time, which ends only with its own trace id', () => {
  const first = resetStartupMetricRunForRetry(120);
  expect(first.startedAt).toBe(120);
  const second = resetStartupMetricRunForRetry();
  expect(second.traceId).not.toBe(first.traceId);

  // The first run was already replaced, so its late finish matches nothing and leaves the second
  // in place.
  finishStartupMetricRun(first.traceId);
  expect(currentStartupMetricRun()).toBe(second);
  finishStartupMetricRun(second.traceId);
  // Asking for the current run after it has ended begins another, with a new trace id.
  expect(currentStartupMetricRun().traceId).not.toBe(second.traceId);
});
