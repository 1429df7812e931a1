import { clamp } from '@/domain/clamp';
import { monotonicNow } from '@/platform/clock';

import { mobileTelemetryId } from '../network/traceIds';
import { EventQueue, isEventOfType, newEvent, type QueuedEvent } from './EventQueue';

const STARTUP_METRICS_CAP = 64;
const STARTUP_METRICS_TTL_MS = 604_800_000;
const LONGEST_DURATION_MS = 10_000;

const STAGES = [
  'session',
  'fingerprint',
  'cache',
  'role',
  'locale',
  'navigation',
  'total',
] as const;
const OUTCOMES = ['success', 'timeout', 'error', 'aborted', 'stale'] as const;
const ERROR_CODES = [
  'NONE',
  'AUTH_UNAVAILABLE',
  'ROLE_UNAVAILABLE',
  'LOCALE_UNAVAILABLE',
  'TOTAL_DEADLINE',
] as const;

type Stage = (typeof STAGES)[number];
type Outcome = (typeof OUTCOMES)[number];
type ErrorCode = (typeof ERROR_CODES)[number];

interface StartupMetricEvent extends QueuedEvent<'mobile.startup'> {
  readonly stage: Stage;
  readonly outcome: Outcome;
  readonly error_code: ErrorCode;
  readonly duration_ms: number;
}

/** One start of the app, or one retry of it. All its measurements share the trace id. */
interface StartupMetricRun {
  readonly traceId: string;
  /** Read from the monotonic clock. */
  readonly startedAt: number;
}

const includes = (known: readonly unknown[], value: unknown) => known.includes(value);

const queue = new EventQueue({
  name: 'alpinix.telemetry.startup.v1',
  capacity: STARTUP_METRICS_CAP,
  timeToLiveMs: STARTUP_METRICS_TTL_MS,
  isEvent: (value): value is StartupMetricEvent =>
    isEventOfType(value, 'mobile.startup') &&
    includes(STAGES, value.stage) &&
    includes(OUTCOMES, value.outcome) &&
    includes(ERROR_CODES, value.error_code) &&
    typeof value.duration_ms === 'number' &&
    value.duration_ms >= 0 &&
    value.duration_ms <= LONGEST_DURATION_MS,
});

let currentRun: StartupMetricRun | undefined;

/** Returns the current run, or begins one. */
export function currentStartupMetricRun(): StartupMetricRun {
  return currentRun ?? resetStartupMetricRunForRetry();
}

export function resetStartupMetricRunForRetry(startedAt = monotonicNow()): StartupMetricRun {
  currentRun = { traceId: mobileTelemetryId(), startedAt };
  return currentRun;
}

/** Ends the run with this trace id, or the current one when none is given. */
export function finishStartupMetricRun(traceId?: string): void {
  if (traceId === undefined || traceId === currentRun?.traceId) currentRun = undefined;
}

/** Stores one measurement on the device. Resolves when it is written, and never rejects. */
export async function recordStartupMetric(input: {
  stage: Stage;
  outcome: Outcome;
  errorCode?: ErrorCode;
  startedAt: number;
  endedAt?: number;
  traceId?: string;
}): Promise<void> {
  const now = Date.now();
  const run = currentStartupMetricRun();
  const duration = Math.round((input.endedAt ?? monotonicNow()) - input.startedAt);
  const event: StartupMetricEvent = {
    ...newEvent('mobile.startup', now, mobileTelemetryId(input.traceId ?? run.traceId)),
    stage: input.stage,
    outcome: input.outcome,
    error_code: input.errorCode ?? 'NONE',
    duration_ms: clamp(duration, 0, LONGEST_DURATION_MS),
  };
  await queue.update(now, (events) => [...events, event]);
}
