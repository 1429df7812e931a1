// What the finance team and the banks do with a withdrawal.
import { DAY_AND_TIME, formatInstant } from '../../../src/domain/formatters';
import type { Backend } from '../../backendContext';
import { inLanguage } from '../../core/languages';
import { refusal } from '../../core/Refusal';
import type { State } from '../../core/State';
import type { Scenario } from '../../data/notificationTitles';
import { findUser } from '../../data/users';
import { appointmentOf } from '../../data/wallet/cashPickup';
import {
  isRunning,
  type Withdrawal,
  withdrawals,
  type WithdrawalStatus,
} from '../../data/wallet/withdrawals';
import { notify } from '../notify';

/**
 * This is the step to take, not always the status that gets stored: 'handed_over' is a state of
 * the pickup, and moveWithdrawal stores 'payment_initiated' on the withdrawal for it.
 */
export type PayoutStep = Exclude<WithdrawalStatus, 'submitted'> | 'handed_over';

/**
 * Steps without an entry, such as 'under_review', change the status without telling the coach.
 */
const NEWS: Partial<Record<PayoutStep, Scenario>> = {
  paid: 'coach.payout_credited',
  handed_over: 'coach.payout_manual_in_progress',
  payment_failed: 'coach.payout_failed',
  rejected: 'coach.payout_failed',
  returned: 'coach.payout_failed',
};

const UNKNOWN_ACCOUNT = [
  'The bank does not know this account number.',
  '银行查无此账号。',
  '銀行查無此帳號。',
] as const;

function isPossible(withdrawal: Withdrawal, step: PayoutStep): boolean {
  const { status, pickup, transfer } = withdrawal;
  if (step === 'handed_over') return pickup?.status === 'scheduled';
  // Cash counts as paid only when the coach confirms it.
  if (step === 'paid' && pickup) return pickup.status === 'handed_over';
  // A bank can send money back after it was paid out, so 'returned' is also possible from 'paid',
  // but only for a transfer.
  return isRunning(withdrawal) || (step === 'returned' && status === 'paid' && Boolean(transfer));
}

export function moveWithdrawal(state: State, withdrawal: Withdrawal, step: PayoutStep): void {
  // The check comes before the first assignment, so a refused step leaves the withdrawal as it
  // was.
  if (!isPossible(withdrawal, step)) throw refusal(409, 'WITHDRAWAL_STATUS_INVALID');
  const { pickup, coachId } = withdrawal;
  const comesBack = step === 'rejected' || step === 'returned';
  // Without a due time, decideDueWithdrawals passes over the withdrawal, so no automatic decision
  // follows a step that was already taken.
  withdrawal.dueAt = undefined;
  withdrawal.status = step === 'handed_over' ? 'payment_initiated' : step;
  if (step === 'paid') withdrawal.paidAt = state.now();
  if (comesBack) withdrawal.returnedAt = state.now();
  if (step === 'rejected' && !pickup) {
    const language = findUser(state, coachId)?.preferred_language;
    withdrawal.rejectionNote = inLanguage(language, UNKNOWN_ACCOUNT);
  }
  if (!pickup) return;
  if (step === 'handed_over') pickup.status = step;
  if (step === 'paid') pickup.status = 'confirmed';
  // A cancelled pickup also gives back its place, because hasRoom does not count it.
  if (comesBack) pickup.status = 'cancelled';
}

/** Changes the status of a withdrawal, and notifies the coach. */
export function decideWithdrawal(backend: Backend, withdrawal: Withdrawal, step: PayoutStep): void {
  moveWithdrawal(backend.state, withdrawal, step);
  const scenario = NEWS[step];
  if (scenario) notify(backend, withdrawal.coachId, scenario);
}

/** Tells the coach where and when to fetch the cash, which no other notification repeats. */
export function announcePickup(backend: Backend, { coachId, pickup }: Withdrawal): void {
  const { location, startsAt } = appointmentOf(pickup?.slotId ?? '');
  if (!location) return;
  const { name_en, name_zh_cn, name_zh_tw, timezone } = location;
  // The hour is shown in the time zone of the pickup location, wherever the coach is.
  const when = { ...DAY_AND_TIME, timeZone: timezone };
  notify(backend, coachId, 'coach.payout_manual_in_progress', {
    body: (language) =>
      [
        inLanguage(language, [name_en, name_zh_cn, name_zh_tw]),
        formatInstant(startsAt, language, when),
      ].join(' · '),
  });
}

/**
 * Uses moveWithdrawal and not decideWithdrawal, so that the coach gets the closing message instead
 * of the one for a bank credit. A pickup that is still 'scheduled' is refused with a 409.
 */
export function confirmCashReceived(backend: Backend, withdrawal: Withdrawal): void {
  // The app repeats a confirmation if the response was lost.
  if (withdrawal.pickup?.status === 'confirmed') return;
  moveWithdrawal(backend.state, withdrawal, 'paid');
  notify(backend, withdrawal.coachId, 'coach.payout_manual_closed');
}

/**
 * Cash goes only as far as 'handed_over' here, and then waits for confirmCashReceived.
 */
function stepOf({ transfer }: Withdrawal): PayoutStep {
  if (!transfer) return 'handed_over';
  return transfer.accountNumberMasked.endsWith('0000') ? 'rejected' : 'paid';
}

/** Decides withdrawals automatically for people who try the app alone. */
export function decideDueWithdrawals(backend: Backend): void {
  const { state, hasTestControls } = backend;
  if (hasTestControls) return;
  for (const withdrawal of withdrawals(state)) {
    // Infinity keeps withdrawals without a due time out of the comparison below.
    const { dueAt = Infinity } = withdrawal;
    if (dueAt > state.now()) continue;
    // The decision runs as of the due time, so `paidAt` does not depend on when this check happens
    // to run.
    state.asOf(dueAt, () => decideWithdrawal(backend, withdrawal, stepOf(withdrawal)));
  }
}
