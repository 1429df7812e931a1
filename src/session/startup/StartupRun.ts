import { monotonicNow } from '@/platform/clock';
import { recordStartupMetric } from '@/runtime/telemetry/startupMetrics';

const STARTUP_TOTAL_DEADLINE_MS = 10_000;

type Measurement = Omit<Parameters<typeof recordStartupMetric>[0], 'traceId'>;

/**
 * One attempt to get from the first frame to a page. Times are on the monotonic clock, and all
 * measurements share the trace id.
 */
export class StartupRun {
  readonly startedAt = monotonicNow();
  readonly deadlineAt = this.startedAt + STARTUP_TOTAL_DEADLINE_MS;
  private readonly controller = new AbortController();
  /** Aborts at the deadline, or when the run ends earlier. */
  readonly signal = this.controller.signal;
  private readonly timer: ReturnType<typeof setTimeout>;

  constructor(
    readonly traceId: string,
    onDeadline: () => void,
  ) {
    this.timer = setTimeout(() => {
      this.controller.abort('startup_total_timeout');
      onDeadline();
    }, STARTUP_TOTAL_DEADLINE_MS);
  }

  remaining(): number {
    return Math.max(0, this.deadlineAt - monotonicNow());
  }

  /** Ends the run early, without calling `onDeadline`. */
  abort(reason: string): void {
    clearTimeout(this.timer);
    this.controller.abort(reason);
  }

  measure(measurement: Measurement): Promise<void> {
    return recordStartupMetric({ ...measurement, traceId: this.traceId });
  }
}

export function createStartupRun(traceId: string, onDeadline: () => void): StartupRun {
  return new StartupRun(traceId, onDeadline);
}
