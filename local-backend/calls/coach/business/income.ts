import { dateKeyInTimezone } from '../../../../src/domain/zonedTime';
import type { State } from '../../../core/State';
import { orders } from '../../../data/orders';
import { fractionDigitsOf } from '../../../rules/money';
import { minorUnitsIn, settlementsOf, sum, walletCurrencyOf } from '../../../rules/wallet/balances';
import { earningsView } from '../../orders/earningsView';

export const ordersOfCoach = (state: State, coachId: string) =>
  orders(state).filter((order) => order.coachId === coachId);

/** The wallet's currency, and the expected earnings from the coach's open orders. */
export function expectedIncome(state: State, coachId: string) {
  const currency = walletCurrencyOf(state, coachId);
  const amounts = ordersOfCoach(state, coachId)
    .filter((order) => earningsView(state, order).settlementStatus === 'estimated')
    .map(({ price }) => minorUnitsIn(currency, price.earnings, price.currency));
  return { currency, minorUnit: fractionDigitsOf(currency), estimatedIncomeMinor: sum(amounts) };
}

/** The earnings of the current month in a time zone, without refunded lessons. */
export function settledThisMonth(state: State, coachId: string, zone: string): number {
  const monthOf = (time: number) => dateKeyInTimezone(time, zone).slice(0, 7);
  const settled = settlementsOf(state, coachId).filter(
    ({ settledAt, refundedAt }) => !refundedAt && monthOf(settledAt) === monthOf(state.now()),
  );
  return sum(settled.map(({ netMinor }) => netMinor));
}
