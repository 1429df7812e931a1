import type { AddRoutes } from '../../../backendContext';
import type { State } from '../../../core/State';
import { iso } from '../../../core/time';
import { payoutAccountsOf } from '../../../data/wallet/payoutAccounts';
import { withdrawalsOf } from '../../../data/wallet/withdrawals';
import { balancesOf, settlementsOf } from '../../../rules/wallet/balances';
import { PAYOUT_CURRENCIES } from '../../../rules/wallet/payoutAccounts';
import { limitsOf } from '../../../rules/wallet/withdrawalRequests';
import { pageOf, respond } from '../../responses';
import { COACH_API, requireCoachAccount } from '../coachAccount';
import { expectedIncome } from './income';

function summaryOf(state: State, coachId: string) {
  const income = expectedIncome(state, coachId);
  const balances = balancesOf(state, coachId);
  const limits = limitsOf(income.currency, balances.availableMinor);
  const cashPickupSupported = income.currency === 'JPY';
  const obstacles = {
    currency_not_supported: !PAYOUT_CURRENCIES.includes(income.currency),
    payout_account_required: !cashPickupSupported && payoutAccountsOf(state, coachId).length === 0,
    no_available_balance: balances.availableMinor <= 0,
  };
  const [reason = null] = Object.entries(obstacles).find(([, applies]) => applies) ?? [];
  return {
    ...income,
    ...balances,
    withdrawEnabled: reason === null,
    withdrawDisabledReason: reason,
    cashPickupSupported,
    limits,
  };
}

/** A ledger entry, which appears only if its time is set. */
type Booking = [type: string, amountMinor: number, at: number | undefined];

const entriesOf = (subjectId: string, subject: object, bookings: Booking[]) =>
  bookings.flatMap(([type, amountMinor, at]) =>
    at ? { id: `${subjectId}:${type}`, type, amountMinor, createdAt: iso(at), ...subject } : [],
  );

/** The entries of the ledger, newest first. */
function ledgerOf(state: State, coachId: string) {
  const lessons = settlementsOf(state, coachId).flatMap(({ orderId, settledAt, ...lesson }) =>
    entriesOf(orderId, { orderId }, [
      ['order_income', lesson.grossMinor, settledAt],
      ['commission_deduction', -lesson.commissionMinor, settledAt],
      ['refund_deduction', -lesson.netMinor, lesson.refundedAt],
    ]),
  );
  const payouts = withdrawalsOf(state, coachId).flatMap((withdrawal) => {
    const { id, status, amountMinor, feeMinor, createdAt, paidAt, returnedAt } = withdrawal;
    const subject = {
      withdrawalId: id,
      withdrawalAmountMinor: amountMinor,
      withdrawalFeeMinor: feeMinor,
      withdrawalStatus: status,
    };
    return entriesOf(id, subject, [
      ['withdraw_apply', -amountMinor, createdAt],
      ['withdraw_success', feeMinor - amountMinor, paidAt],
      ['withdraw_fee', -feeMinor, paidAt],
      [status === 'returned' ? 'withdraw_return' : 'withdraw_reject', amountMinor, returnedAt],
    ]);
  });
  return [...lessons, ...payouts].sort((a, b) => b.createdAt.localeCompare(a.createdAt));
}

/** A coach's balances, and the ledger that explains them. */
export const wallet: AddRoutes = ({ web, state }) => {
  web.get(`${COACH_API}/wallet`, (call) =>
    respond(summaryOf(state, requireCoachAccount(state, call).id)),
  );

  web.get(`${COACH_API}/wallet/ledger`, (call) =>
    respond(pageOf(call, ledgerOf(state, requireCoachAccount(state, call).id))),
  );
};
