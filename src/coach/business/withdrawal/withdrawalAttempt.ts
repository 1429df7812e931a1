// How one attempt gets to an outcome. All its tries carry one key, for which the server makes at
// most one withdrawal: trying again is always safe, and giving an attempt up too early never is.
import { oneByOne } from '@/platform/oneByOne';
import { recordChanges } from '@/runtime/recordChanges';

import type { CoachApiFailure, CoachApiResult } from '../../coachApi';
import { isUnanswered, isTurnedAway, isUnclear } from '../../writeFailures';
import {
  fetchWithdrawalByIdempotencyKey,
  submitCashWithdrawal,
  submitWithdrawal,
} from '../coachOperationsApi';
import type { MadeWithdrawal } from '../records/walletRecords';
import {
  clearPendingWithdrawal,
  type PendingWithdrawal,
  readPendingWithdrawal,
  savePendingWithdrawal,
} from './pendingWithdrawalStore';

export type AttemptOutcome =
  | { kind: 'made'; withdrawal: MadeWithdrawal }
  /** The key had made another withdrawal, which the coach believed to have failed. */
  | { kind: 'madeEarlier' }
  | { kind: 'refused'; error: string }
  /** `silent` when the last request got no response, so that asking again at once may help. */
  | { kind: 'unknown'; silent: boolean };

/** An attempt that cannot be written down is not sent. */
export type SubmitOutcome = AttemptOutcome | { kind: 'unsaved' };

/** The form and the wallet's recovery must not work on one attempt at the same time. */
const inTurn = oneByOne();

function create(attempt: PendingWithdrawal): Promise<CoachApiResult<MadeWithdrawal>> {
  const { amountMinor, idempotencyKey } = attempt;
  return attempt.method === 'cash_pickup'
    ? submitCashWithdrawal(
        attempt.cashPickupLocationId,
        attempt.cashPickupSlotId,
        amountMinor,
        idempotencyKey,
      )
    : submitWithdrawal(attempt.payoutAccountId, amountMinor, idempotencyKey);
}

async function lookUp({ idempotencyKey }: PendingWithdrawal) {
  const found = await fetchWithdrawalByIdempotencyKey(idempotencyKey);
  // It may have been made long after its request was given up, and the wallet loaded again.
  if (found.ok) recordChanges.tell('coachEarnings');
  return found;
}

async function refusal(attempt: PendingWithdrawal, error: string): Promise<AttemptOutcome> {
  if (error !== 'IDEMPOTENCY_INTENT_CONFLICT') return { kind: 'refused', error };
  const earlier = await lookUp(attempt);
  return earlier.ok ? { kind: 'madeEarlier' } : { kind: 'refused', error };
}

/** Asks what became of an unanswered attempt, and sends it again if the server never saw it. */
async function resolveAttempt(attempt: PendingWithdrawal): Promise<AttemptOutcome> {
  const found = await lookUp(attempt);
  if (found.ok) return { kind: 'made', withdrawal: found.data };
  if (found.status !== 404) return { kind: 'unknown', silent: found.status === 0 };
  const created = await create(attempt);
  if (created.ok) return { kind: 'made', withdrawal: created.data };
  if (isUnclear(created) || isTurnedAway(created)) {
    return { kind: 'unknown', silent: isUnanswered(created) };
  }
  return refusal(attempt, created.error);
}

/** A service that fails has finished with the request: what it has not made by then is refused. */
async function afterFailure(
  attempt: PendingWithdrawal,
  { error }: CoachApiFailure,
): Promise<AttemptOutcome> {
  const found = await lookUp(attempt);
  if (found.ok) return { kind: 'made', withdrawal: found.data };
  return found.status === 404 ? { kind: 'refused', error } : { kind: 'unknown', silent: false };
}

async function firstTry(attempt: PendingWithdrawal): Promise<AttemptOutcome> {
  let created = await create(attempt);
  if (!created.ok && created.status === 404) created = await create(attempt);
  if (created.ok) return { kind: 'made', withdrawal: created.data };
  if (isUnanswered(created)) return { kind: 'unknown', silent: true };
  return isUnclear(created) ? afterFailure(attempt, created) : refusal(attempt, created.error);
}

async function outcomeOf(attempt: PendingWithdrawal, wentUnanswered: boolean) {
  const outcome = await (wentUnanswered ? resolveAttempt(attempt) : firstTry(attempt));
  return outcome.kind === 'unknown' && outcome.silent ? resolveAttempt(attempt) : outcome;
}

/** A refusal stays written down until the coach has seen it. */
async function writeDown(userId: string, attempt: PendingWithdrawal, outcome: AttemptOutcome) {
  if (outcome.kind === 'unknown') return;
  const isKept =
    outcome.kind === 'refused' &&
    (await savePendingWithdrawal(userId, { ...attempt, refusal: outcome.error }));
  if (!isKept) await clearPendingWithdrawal(userId, attempt.idempotencyKey);
}

/** Sends an attempt, or asks for one that went unanswered; silence is followed up once. */
export function submitAttempt(
  userId: string,
  attempt: PendingWithdrawal,
  wentUnanswered: boolean,
): Promise<SubmitOutcome> {
  return inTurn(async () => {
    if (!(await savePendingWithdrawal(userId, attempt))) return { kind: 'unsaved' };
    const outcome = await outcomeOf(attempt, wentUnanswered);
    await writeDown(userId, attempt, outcome);
    return outcome;
  });
}

/** What became of the attempt that is written down, if there is one. */
export function recoverAttempt(userId: string): Promise<AttemptOutcome | undefined> {
  return inTurn(async () => {
    const attempt = await readPendingWithdrawal(userId);
    if (!attempt) return undefined;
    if (attempt.refusal) return { kind: 'refused', error: attempt.refusal };
    const outcome = await resolveAttempt(attempt);
    await writeDown(userId, attempt, outcome);
    return outcome;
  });
}
