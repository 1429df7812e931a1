import { monotonicNow } from '@/platform/clock';

const STARTUP_TOTAL_DEADLINE_MS = 10_000;

/** One attempt to get from the first frame to a page. Times are on the monotonic clock. */
export interface StartupRun {
  /** Aborts at the deadline, or when the run ends earlier. */
  readonly signal: AbortSignal;
  readonly startedAt: number;
  readonly deadlineAt: number;
  readonly remaining: () => number;
  /** Ends the run early, without calling `onDeadline`. */
  readonly abort: (reason: string) => void;
}

export function createStartupRun(onDeadline: () => void): StartupRun {
  const startedAt = monotonicNow();
  const deadlineAt = startedAt + STARTUP_TOTAL_DEADLINE_MS;
  const controller = new AbortController();
  const timer = setTimeout(() => {
    controller.abort('startup_total_timeout');
    onDeadline();
  }, STARTUP_TOTAL_DEADLINE_MS);
  return {
    signal: controller.signal,
    startedAt,
    deadlineAt,
    remaining: () => Math.max(0, deadlineAt - monotonicNow()),
    abort(reason) {
      clearTimeout(timer);
      controller.abort(reason);
    },
  };
}
