import type { Backend } from '../family';
import { reviewApplications } from './coaches/reviewer';
import { passTimeForOrders } from './orders/passingTime';
import { closeNeedlessAttempts, settleCharges } from './paymentAttempts';
import { playFinanceTeam } from './wallet/payouts';

/** All that happens by itself when its time has come. Each looks at the clock; none has a timer. */
const DUTIES: ((backend: Backend) => void)[] = [
  reviewApplications,
  settleCharges,
  passTimeForOrders,
  closeNeedlessAttempts,
  playFinanceTeam,
];

/** Runs before each call, each second, and when a test has moved the clock. */
export function carryOutWhatIsDue(backend: Backend): void {
  for (const duty of DUTIES) duty(backend);
}
