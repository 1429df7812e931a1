import { isForeground } from '../foreground/appLifecycle';
import { scheduleRecovery } from '../foreground/recoveryRounds';

const RECOVERY_DELAY_MS = 2_500;
const QUIET_MS = 30_000;

// Set from a report until its recovery round, then until reports count again.
let timer: ReturnType<typeof setTimeout> | undefined;

/** Asks for one recovery round soon, however many reports come until well after it. */
export function reportTransientServerFailure(): void {
  if (!isForeground() || timer !== undefined) return;
  timer = setTimeout(() => {
    scheduleRecovery();
    timer = setTimeout(forgetServerFailureReports, QUIET_MS);
  }, RECOVERY_DELAY_MS);
}

/** Drops a report that has not led to its round yet; the next one counts at once. */
export function forgetServerFailureReports(): void {
  clearTimeout(timer);
  timer = undefined;
}
