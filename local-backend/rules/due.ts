import type { Backend } from '../backendContext';
import { decideDueApplications } from './coaches/reviewer';
import { applyDueOrderChanges } from './orders/dueChanges';
import { closeNeedlessAttempts, receiveMessages } from './paymentAttempts';
import { decideDueWithdrawals } from './wallet/payouts';

/**
 * Everything that happens when a deadline passes. These functions compare the clock with stored
 * times, and start no timers.
 */
const DUE_TASKS: ((backend: Backend) => void)[] = [
  decideDueApplications,
  receiveMessages,
  applyDueOrderChanges,
  closeNeedlessAttempts,
  decideDueWithdrawals,
];

/** Runs before each request, once a second, and when a test has moved the clock. */
export function runDueTasks(backend: Backend): void {
  for (const runTask of DUE_TASKS) runTask(backend);
}
