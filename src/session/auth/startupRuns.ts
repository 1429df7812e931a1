import {
  finishStartupMetricRun,
  recordStartupMetric,
  resetStartupMetricRunForRetry,
} from '@/runtime/telemetry/startupMetrics';

import { createStartupRun, type StartupRun } from '../startup/startupRun';

type Measurement = Omit<Parameters<typeof recordStartupMetric>[0], 'traceId'>;

/** A start-up run with the trace id that all of its measurements share. */
export interface MeasuredRun extends StartupRun {
  readonly traceId: string;
  readonly measure: (measurement: Measurement) => Promise<void>;
}

/** Manages the current start-up run and records how each run ends. */
export function createStartupRuns(onDeadline: () => void) {
  let current: MeasuredRun | undefined;

  const live = () => (current?.signal.aborted ? undefined : current);

  function end(reason: string): void {
    current?.abort(reason);
    current = undefined;
  }

  return {
    live,
    end,

    /** Starts a run and ends the current one, if any. */
    begin(): MeasuredRun {
      const replaced = live();
      end('startup_replaced');
      if (replaced) {
        const { startedAt } = replaced;
        void replaced.measure({ stage: 'total', outcome: 'aborted', startedAt });
      }

      const { traceId } = resetStartupMetricRunForRetry();
      const measure = (measurement: Measurement) =>
        recordStartupMetric({ ...measurement, traceId });
      const run = createStartupRun(() => {
        onDeadline();
        const { startedAt, deadlineAt: endedAt } = run;
        const errorCode = 'TOTAL_DEADLINE';
        void measure({ stage: 'total', outcome: 'timeout', errorCode, startedAt, endedAt });
      });
      current = { ...run, traceId, measure };
      return current;
    },

    complete(): void {
      const run = live();
      if (!run) return;
      end('startup_complete');
      void run
        .measure({ stage: 'total', outcome: 'success', startedAt: run.startedAt })
        .then(() => finishStartupMetricRun(run.traceId));
    },
  };
}
