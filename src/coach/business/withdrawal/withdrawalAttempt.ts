// How one attempt gets to an outcome. All its tries carry one key, for which the server makes at
// most one withdrawal: trying again is always safe, and giving an attempt up too early never is.
import { isTurnedAway, isUnanswered } from '../../writeFailures';
import {
  fetchWithdrawalByIdempotencyKey,
  submitCashWithdrawal,
  submitWithdrawal,
} from '../coachOperationsApi';
import type { MadeWithdrawal } from '../records/walletRecords';
import type { PendingWithdrawal } from './pendingWithdrawalStore';

export type AttemptOutcome =
  | { kind: 'made'; withdrawal: MadeWithdrawal }
  | { kind: 'refused'; error: string; status: number }
  /** `silent` when the last request got no answer, so that asking again at once may help. */
  | { kind: 'unknown'; silent: boolean };

async function create(attempt: PendingWithdrawal, isResend: boolean): Promise<AttemptOutcome> {
  const { amountMinor, idempotencyKey } = attempt;
  const answer = await (attempt.method === 'cash_pickup'
    ? submitCashWithdrawal(
        attempt.cashPickupLocationId,
        attempt.cashPickupSlotId,
        amountMinor,
        idempotencyKey,
      )
    : submitWithdrawal(attempt.payoutAccountId, amountMinor, idempotencyKey));
  if (answer.ok) return { kind: 'made', withdrawal: answer.data };
  if (isUnanswered(answer)) return { kind: 'unknown', silent: true };
  if (isResend && isTurnedAway(answer)) return { kind: 'unknown', silent: false };
  return { kind: 'refused', error: answer.error, status: answer.status };
}

/** Asks what became of an unanswered attempt, and sends it again if the server never saw it. */
export async function resolveAttempt(attempt: PendingWithdrawal): Promise<AttemptOutcome> {
  const found = await fetchWithdrawalByIdempotencyKey(attempt.idempotencyKey);
  if (found.ok) return { kind: 'made', withdrawal: found.data };
  if (found.status === 404) return create(attempt, true);
  return { kind: 'unknown', silent: found.status === 0 };
}

async function firstTry(attempt: PendingWithdrawal): Promise<AttemptOutcome> {
  const outcome = await create(attempt, false);
  return outcome.kind === 'refused' && outcome.status === 404 ? create(attempt, false) : outcome;
}

/** Sends an attempt, or asks for one that went unanswered; silence is followed up once. */
export async function submitAttempt(
  attempt: PendingWithdrawal,
  wentUnanswered: boolean,
): Promise<AttemptOutcome> {
  const outcome = await (wentUnanswered ? resolveAttempt(attempt) : firstTry(attempt));
  return outcome.kind === 'unknown' && outcome.silent ? resolveAttempt(attempt) : outcome;
}
