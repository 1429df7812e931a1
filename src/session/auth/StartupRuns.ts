import {
  finishStartupMetricRun,
  resetStartupMetricRunForRetry,
} from '@/runtime/telemetry/startupMetrics';

import { createStartupRun, type StartupRun } from '../startup/StartupRun';

/** Manages the current start-up run and records how each run ends. */
export class StartupRuns {
  private current: StartupRun | undefined;

  constructor(private readonly onDeadline: () => void) {}

  live(): StartupRun | undefined {
    return this.current?.signal.aborted ? undefined : this.current;
  }

  /** Starts a run and ends the current one, if any. */
  begin(): StartupRun {
    const replaced = this.live();
    this.end('startup_replaced');
    if (replaced) {
      const { startedAt } = replaced;
      void replaced.measure({ stage: 'total', outcome: 'aborted', startedAt });
    }

    const { traceId } = resetStartupMetricRunForRetry();
    const run = createStartupRun(traceId, () => {
      this.onDeadline();
      const { startedAt, deadlineAt: endedAt } = run;
      const errorCode = 'TOTAL_DEADLINE';
      void run.measure({ stage: 'total', outcome: 'timeout', errorCode, startedAt, endedAt });
    });
    this.current = run;
    return run;
  }

  complete(): void {
    const run = this.live();
    if (!run) return;
    this.end('startup_complete');
    void run
      .measure({ stage: 'total', outcome: 'success', startedAt: run.startedAt })
      .then(() => finishStartupMetricRun(run.traceId));
  }

  end(reason: string): void {
    this.current?.abort(reason);
    this.current = undefined;
  }
}
