import { oneByOne } from '@/platform/oneByOne';
import type { ApiFailure, ApiResult } from '@/runtime/network/apiClient';
import { signedInUserSignal } from '@/runtime/network/requestOwnership';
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

export type WithdrawalOutcome =
  | { kind: 'made'; withdrawal: MadeWithdrawal }
  /** The key had already created another withdrawal, which the coach believed to have failed. */
  | { kind: 'madeEarlier' }
  | { kind: 'refused'; error: string }
  /** `silent` when the last request got no response, so that an immediate retry may help. */
  | { kind: 'unknown'; silent: boolean };

/** `unsaved` when the attempt could not be stored on the device, and was therefore not sent. */
export type SubmitOutcome = WithdrawalOutcome | { kind: 'unsaved' };

/** The form and the wallet's recovery must not process the same attempt at the same time. */
const inTurn = oneByOne();
/**
 * Keys that the server refused because they belong to another withdrawal, which could not be looked
 * up at that time.
 */
const refusedKeys = new Set<string>();

/**
 * Determines the outcome of one withdrawal. All its requests use the same key, for which the server
 * creates at most one withdrawal. Repeating a request is therefore always safe, but giving up too
 * early is not. The signal ends the attempt when the user changes: the next user's account must not
 * pay it.
 */
class WithdrawalAttempt {
  constructor(
    private readonly attempt: PendingWithdrawal,
    private readonly userSignal: AbortSignal,
  ) {}

  /** Follows up once when the server does not respond. */
  async submit(isRepeated: boolean): Promise<WithdrawalOutcome> {
    const outcome = await (isRepeated ? this.resolve() : this.firstTry());
    return outcome.kind === 'unknown' && outcome.silent ? this.resolve() : outcome;
  }

  /** Looks up an attempt without a response, and sends it again if the server never received it. */
  async resolve(): Promise<WithdrawalOutcome> {
    const found = await this.lookUp();
    if (found.ok && refusedKeys.has(this.attempt.idempotencyKey)) return { kind: 'madeEarlier' };
    if (found.ok) return { kind: 'made', withdrawal: found.data };
    if (found.status !== 404) return { kind: 'unknown', silent: found.status === 0 };
    const created = await this.create();
    if (created.ok) return { kind: 'made', withdrawal: created.data };
    if (mayHaveSucceeded(created) || wasNotProcessed(created)) {
      return { kind: 'unknown', silent: lacksResponse(created) };
    }
    return this.refusal(created.error);
  }

  private async firstTry(): Promise<WithdrawalOutcome> {
    let created = await this.create();
    if (!created.ok && created.status === 404) created = await this.create();
    if (created.ok) return { kind: 'made', withdrawal: created.data };
    if (lacksResponse(created)) return { kind: 'unknown', silent: true };
    return mayHaveSucceeded(created) ? this.afterFailure(created) : this.refusal(created.error);
  }

  private create(): Promise<ApiResult<MadeWithdrawal>> {
    const { attempt, userSignal } = this;
    const { amountMinor, idempotencyKey } = attempt;
    return attempt.method === 'cash_pickup'
      ? submitCashWithdrawal(
          attempt.cashPickupLocationId,
          attempt.cashPickupSlotId,
          amountMinor,
          idempotencyKey,
          userSignal,
        )
      : submitWithdrawal(attempt.payoutAccountId, amountMinor, idempotencyKey, userSignal);
  }

  private async lookUp() {
    const { idempotencyKey } = this.attempt;
    const found = await fetchWithdrawalByIdempotencyKey(idempotencyKey, this.userSignal);
    // The withdrawal may have been created after the wallet was last reloaded.
    if (found.ok) recordChanges.notify('coachEarnings');
    return found;
  }

  /** After a server error the request is over, so a withdrawal that does not exist was refused. */
  private async afterFailure({ error }: ApiFailure): Promise<WithdrawalOutcome> {
    const found = await this.lookUp();
    if (found.ok) return { kind: 'made', withdrawal: found.data };
    return found.status === 404 ? { kind: 'refused', error } : { kind: 'unknown', silent: false };
  }

  private async refusal(error: string): Promise<WithdrawalOutcome> {
    if (error !== 'IDEMPOTENCY_INTENT_CONFLICT') return { kind: 'refused', error };
    const earlier = await this.lookUp();
    if (earlier.ok) return { kind: 'madeEarlier' };
    if (earlier.status === 404) return { kind: 'refused', error };
    refusedKeys.add(this.attempt.idempotencyKey);
    return { kind: 'unknown', silent: false };
  }
}

/** Stores a refusal until the coach has seen it. */
async function storeOutcome(
  userId: string,
  attempt: PendingWithdrawal,
  outcome: WithdrawalOutcome,
) {
  if (outcome.kind === 'unknown') return;
  const isStored =
    outcome.kind === 'refused' &&
    (await savePendingWithdrawal(userId, { ...attempt, refusal: outcome.error }));
  if (!isStored) await clearPendingWithdrawal(userId, attempt.idempotencyKey);
}

/** Sends an attempt, or looks it up if an earlier request got no response. */
export function submitAttempt(
  userId: string,
  attempt: PendingWithdrawal,
  isRepeated: boolean,
): Promise<SubmitOutcome> {
  const userSignal = signedInUserSignal();
  return inTurn(async () => {
    if (!(await savePendingWithdrawal(userId, attempt))) return { kind: 'unsaved' };
    const outcome = await new WithdrawalAttempt(attempt, userSignal).submit(isRepeated);
    await storeOutcome(userId, attempt, outcome);
    return outcome;
  });
}

/** Returns the outcome of the stored attempt, if there is one. */
export function recoverAttempt(userId: string): Promise<WithdrawalOutcome | undefined> {
  const userSignal = signedInUserSignal();
  return inTurn(async () => {
    const attempt = await readPendingWithdrawal(userId);
    if (!attempt) return undefined;
    if (attempt.refusal) return { kind: 'refused', error: attempt.refusal };
    const outcome = await new WithdrawalAttempt(attempt, userSignal).resolve();
    await storeOutcome(userId, attempt, outcome);
    return outcome;
  });
}
