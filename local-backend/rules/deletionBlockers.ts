import type { State } from '../core/State';
import { orders, type OrderStatus } from '../data/orders';
import { isRunning, withdrawalsOf } from '../data/wallet/withdrawals';
import { balancesOf } from './wallet/balances';

const SETTLED: OrderStatus[] = ['draft', 'completed', 'cancelled', 'refunded'];
const REFUNDING: OrderStatus[] = ['coach_rejected', 'refund_processing'];

const ordersThat = (fits: (status: OrderStatus) => boolean) => (state: State, id: string) =>
  orders(state).filter(
    ({ learnerId, coachId, status }) => [learnerId, coachId].includes(id) && fits(status),
  ).length;

/** Each function returns how many items block the deletion, or just whether something does. */
const BLOCKERS: Record<string, (state: State, accountId: string) => number | boolean> = {
  ACTIVE_ORDERS: ordersThat((status) => ![...SETTLED, ...REFUNDING, 'disputed'].includes(status)),
  ACTIVE_REFUNDS: ordersThat((status) => REFUNDING.includes(status)),
  ACTIVE_DISPUTES: ordersThat((status) => status === 'disputed'),
  ACTIVE_WITHDRAWALS: (state, id) => withdrawalsOf(state, id).filter(isRunning).length,
  WALLET_BALANCE: (state, id) => balancesOf(state, id).availableMinor !== 0,
};

/** Everything that must be settled before the account can be deleted. */
export function deletionBlockersOf(state: State, accountId: string) {
  return Object.entries(BLOCKERS).flatMap(([code, check]) => {
    const found = check(state, accountId);
    if (!found) return [];
    return found === true ? { code } : { code, count: found };
  });
}
