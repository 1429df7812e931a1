// Determines the outcome of one withdrawal attempt. All its requests use the same key, for which
// the server creates at most one withdrawal. Repeating a request is therefore always safe, but
// giving up an attempt too early is not.
import { oneByOne } from '@/platform/oneByOne';
import type { ApiFailure, ApiResult } from '@/runtime/network/apiClient';
import { recordChanges } from '@/runtime/recordChanges';

import { lacksResponse, wasNotProcessed, mayHaveSucceeded } from '../../writeFailures';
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
  /** The key had already created another withdrawal, which the coach believed to have failed. */
  | { kind: 'madeEarlier' }
  | { kind: 'refused'; error: string }
  /** `silent` when the last request got no response, so that an immediate retry may help. */
  | { kind: 'unknown'; silent: boolean };

/** `unsaved` when the attempt could not be stored on the device, and was therefore not sent. */
export type SubmitOutcome = AttemptOutcome | { kind: 'unsaved' };

/** The form and the wallet's recovery must not process the same attempt at the same time. */
const inTurn = oneByOne();

function create(attempt: PendingWithdrawal): Promise<ApiResult<MadeWithdrawal>> {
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
  // The withdrawal may have been created after the wallet was last reloaded.
  if (found.ok) recordChanges.notify('coachEarnings');
  return found;
}

async function refusal(attempt: PendingWithdrawal, error: string): Promise<AttemptOutcome> {
  if (error !== 'IDEMPOTENCY_INTENT_CONFLICT') return { kind: 'refused', error };
  const earlier = await lookUp(attempt);
  return earlier.ok ? { kind: 'madeEarlier' } : { kind: 'refused', error };
}

/** Looks up an attempt without a response, and sends it again if the server never received it. */
async function resolveAttempt(attempt: PendingWithdrawal): Promise<AttemptOutcome> {
  const found = await lookUp(attempt);
  if (found.ok) return { kind: 'made', withdrawal: found.data };
  if (found.status !== 404) return { kind: 'unknown', silent: found.status === 0 };
  const created = await create(attempt);
  if (created.ok) return { kind: 'made', withdrawal: created.data };
  if (mayHaveSucceeded(created) || wasNotProcessed(created)) {
    return { kind: 'unknown', silent: lacksResponse(created) };
  }
  return refusal(attempt, created.error);
}

/** After a server error the request is over, so a withdrawal that does not exist was refused. */
async function afterFailure(
  attempt: PendingWithdrawal,
  { error }: ApiFailure,
): Promise<AttemptOutcome> {
  const found = await lookUp(attempt);
  if (found.ok) return { kind: 'made', withdrawal: found.data };
  return found.status === 404 ? { kind: 'refused', error } : { kind: 'unknown', silent: false };
}

async function firstTry(attempt: PendingWithdrawal): Promise<AttemptOutcome> {
  let created = await create(attempt);
  if (!created.ok && created.status === 404) created = await create(attempt);
  if (created.ok) return { kind: 'made', withdrawal: created.data };
  if (lacksResponse(created)) return { kind: 'unknown', silent: true };
  return mayHaveSucceeded(created)
    ? afterFailure(attempt, created)
    : refusal(attempt, created.error);
}

async function outcomeOf(attempt: PendingWithdrawal, lacksResponse: boolean) {
  const outcome = await (lacksResponse ? resolveAttempt(attempt) : firstTry(attempt));
  return outcome.kind === 'unknown' && outcome.silent ? resolveAttempt(attempt) : outcome;
}

/** Stores a refusal until the coach has seen it. */
async function storeOutcome(userId: string, attempt: PendingWithdrawal, outcome: AttemptOutcome) {
  if (outcome.kind === 'unknown') return;
  const isStored =
    outcome.kind === 'refused' &&
    (await savePendingWithdrawal(userId, { ...attempt, refusal: outcome.error }));
  if (!isStored) await clearPendingWithdrawal(userId, attempt.idempotencyKey);
}

/**
 * Sends an attempt, or looks it up if an earlier request got no response. Follows up once when the
 * server does not respond.
 */
export function submitAttempt(
  userId: string,
  attempt: PendingWithdrawal,
  lacksResponse: boolean,
): Promise<SubmitOutcome> {
  return inTurn(async () => {
    if (!(await savePendingWithdrawal(userId, attempt))) return { kind: 'unsaved' };
    const outcome = await outcomeOf(attempt, lacksResponse);
    await storeOutcome(userId, attempt, outcome);
    return outcome;
  });
}

/** Returns the outcome of the stored attempt, if there is one. */
export function recoverAttempt(userId: string): Promise<AttemptOutcome | undefined> {
  return inTurn(async () => {
    const attempt = await readPendingWithdrawal(userId);
    if (!attempt) return undefined;
    if (attempt.refusal) return { kind: 'refused', error: attempt.refusal };
    const outcome = await resolveAttempt(attempt);
    await storeOutcome(userId, attempt, outcome);
    return outcome;
  });
}
