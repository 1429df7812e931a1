import type { State } from '../core/state';
import { isRunning, withdrawalsOf } from '../data/wallet/withdrawals';
import { balancesOf } from './wallet/balances';

/** Each gives how many of its kind stand in the way, or whether something uncounted does. */
const BLOCKERS: Record<string, (state: State, accountId: string) => number | boolean> = {
  ACTIVE_WITHDRAWALS: (state, id) => withdrawalsOf(state, id).filter(isRunning).length,
  WALLET_BALANCE: (state, id) => balancesOf(state, id).availableMinor !== 0,
};

/** What must be settled before an account can be deleted. */
export function deletionBlockersOf(state: State, accountId: string) {
  return Object.entries(BLOCKERS).flatMap(([code, check]) => {
    const found = check(state, accountId);
    if (!found) return [];
    return found === true ? { code } : { code, count: found };
  });
}
