import { isForeground } from '../foreground/appLifecycle';
import { scheduleRecovery } from '../foreground/recoveryRounds';

const RECOVERY_DELAY_MS = 2_500;
const QUIET_MS = 30_000;

// Set from a report until its recovery round, and then until new reports are accepted.
let timer: ReturnType<typeof setTimeout> | undefined;

/** Schedules one recovery round. Further reports are ignored until well after it. */
export function reportTransientServerFailure(): void {
  if (!isForeground() || timer !== undefined) return;
  timer = setTimeout(() => {
    scheduleRecovery();
    timer = setTimeout(forgetServerFailureReports, QUIET_MS);
  }, RECOVERY_DELAY_MS);
}

/** Drops a report that has not led to its recovery round yet, and accepts the next one at once. */
export function forgetServerFailureReports(): void {
  clearTimeout(timer);
  timer = undefined;
}
