// A wallet stores no balance: it is always calculated from the coach's earnings and withdrawals.
import type { State } from '../../core/State';
import { findCoach } from '../../data/coaches/coaches';
import { earnings } from '../../data/earnings';
import { currencyOf } from '../../data/resorts';
import { isRunning, withdrawalsOf } from '../../data/wallet/withdrawals';
import { inMinorUnits, yenWorth } from '../money';

export const sum = (amounts: number[]): number => amounts.reduce((a, b) => a + b, 0);

/** The currency of the coach's resorts. It no longer changes once the coach has earned money. */
export function walletCurrencyOf(state: State, coachId: string): string {
  const [resort] = findCoach(state, coachId)?.resorts ?? [];
  const first = earnings(state).find((earning) => earning.coachId === coachId);
  return first?.currency ?? (resort ? currencyOf(resort) : 'JPY');
}

/** Converts an amount to minor units of the wanted currency. */
export const minorUnitsIn = (wanted: string, amount: number, currency: string): number =>
  inMinorUnits(amount * (yenWorth(wanted) / yenWorth(currency)), wanted);

/** The earnings from each completed lesson, in minor units of the wallet's currency. */
export function settlementsOf(state: State, coachId: string) {
  const wanted = walletCurrencyOf(state, coachId);
  return earnings(state)
    .filter((earning) => earning.coachId === coachId)
    .map(({ gross, commission, currency, ...settlement }) => {
      const grossMinor = minorUnitsIn(wanted, gross, currency);
      const commissionMinor = minorUnitsIn(wanted, commission, currency);
      return { ...settlement, grossMinor, commissionMinor, netMinor: grossMinor - commissionMinor };
    });
}

export function balancesOf(state: State, coachId: string) {
  const earned = settlementsOf(state, coachId).filter(({ refundedAt }) => !refundedAt);
  const taken = withdrawalsOf(state, coachId).filter(({ returnedAt }) => !returnedAt);
  const amounts = (list: typeof taken) => list.map(({ amountMinor }) => amountMinor);
  return {
    availableMinor: sum(earned.map(({ netMinor }) => netMinor)) - sum(amounts(taken)),
    frozenMinor: sum(amounts(taken.filter(isRunning))),
  };
}
