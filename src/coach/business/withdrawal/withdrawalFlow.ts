import { heldState, type HeldState } from '@/runtime/heldState';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';

import { createIdempotencyKey, fetchCashPickupOptions } from '../coachOperationsApi';
import type { CashPickupOptions } from '../records/cashPickupRecords';
import type { PayoutAccount } from '../records/payoutAccountRecords';
import type { MadeWithdrawal, PayoutMethod, WalletSummary } from '../records/walletRecords';
import {
  clearPendingWithdrawal,
  type PendingWithdrawal,
  savePendingWithdrawal,
} from './pendingWithdrawalStore';
import { amountBucket, typedAmount } from './withdrawalAmount';
import { type AttemptOutcome, submitAttempt } from './withdrawalAttempt';
import {
  offersCash,
  openLocations,
  slotsAt,
  type WithdrawalChoices,
  type WithdrawalDraft,
  withdrawalDraft,
} from './withdrawalDraft';

export interface WithdrawalState extends WithdrawalChoices {
  step: 'form' | 'confirm';
  cash: CashPickupOptions | undefined;
  cashLoading: boolean;
  submitting: boolean;
  /** A submission went unanswered: the next one asks what became of it. */
  checking: boolean;
  result: MadeWithdrawal | undefined;
}

export type SubmitOutcome = (AttemptOutcome | { kind: 'unsaved' }) & { idempotencyKey: string };

/**
 * One withdrawal from the empty form to its result. It keeps the wallet and the accounts as they
 * were at its start, so that nothing moves under an attempt.
 */
export class WithdrawalFlow {
  readonly state: HeldState<WithdrawalState>;
  /** New when the coach types or picks a target; a repeated submission is the same attempt. */
  private key = createIdempotencyKey();

  constructor(
    private readonly userId: string,
    readonly summary: WalletSummary,
    readonly accounts: readonly PayoutAccount[],
  ) {
    this.state = heldState<WithdrawalState>({
      step: 'form',
      amountText: '',
      method: accounts.length > 0 ? 'bank_transfer' : 'cash_pickup',
      accountId: '',
      locationId: '',
      slotId: '',
      cash: undefined,
      cashLoading: offersCash(summary),
      submitting: false,
      checking: false,
      result: undefined,
    });
  }

  draftOf(state: WithdrawalState): WithdrawalDraft {
    return withdrawalDraft(state, { ...state, summary: this.summary, accounts: this.accounts });
  }

  async loadCashOptions(): Promise<void> {
    if (!offersCash(this.summary)) return;
    const answer = await fetchCashPickupOptions();
    const cash = answer.ok ? answer.data : undefined;
    const locationId = openLocations(cash)[0]?.id ?? '';
    const slotId = slotsAt(cash, locationId)[0]?.id ?? '';
    this.state.change({ cash, cashLoading: false, locationId, slotId });
  }

  typeAmount = (amountText: string) => this.chooseAnew({ amountText });

  chooseAccount = (accountId: string) => this.chooseAnew({ accountId });

  chooseSlot = (slotId: string) => this.chooseAnew({ slotId });

  chooseLocation = (locationId: string) => {
    const slotId = slotsAt(this.state.read().cash, locationId)[0]?.id ?? '';
    this.chooseAnew({ locationId, slotId });
  };

  chooseMethod = (method: PayoutMethod) => this.state.change({ method });

  withdrawAll = () => {
    const { availableMinor, minorUnit } = this.summary;
    this.state.change({ amountText: typedAmount(availableMinor, minorUnit) });
  };

  review = () => this.state.change({ step: 'confirm' });

  /** An attempt that may have arrived cannot be changed. */
  back = () => {
    const { checking, submitting } = this.state.read();
    if (!checking && !submitting) this.state.change({ step: 'form' });
  };

  /** Gives nothing when there is nothing to send, or it is being sent already. */
  async submit(): Promise<SubmitOutcome | undefined> {
    const state = this.state.read();
    const { target, amountMinor } = this.draftOf(state);
    if (!target || state.submitting || state.result) return undefined;
    const idempotencyKey = this.key;
    const createdAt = new Date().toISOString();
    const attempt: PendingWithdrawal = { idempotencyKey, ...target, amountMinor, createdAt };

    this.state.change({ submitting: true });
    if (!(await savePendingWithdrawal(this.userId, attempt))) {
      this.state.change({ submitting: false });
      return { kind: 'unsaved', idempotencyKey };
    }
    const outcome = await submitAttempt(attempt, state.checking);
    if (outcome.kind !== 'unknown') await clearPendingWithdrawal(this.userId, idempotencyKey);
    this.state.change({
      submitting: false,
      checking: outcome.kind === 'unknown',
      result: outcome.kind === 'made' ? outcome.withdrawal : undefined,
    });
    this.track(attempt, outcome);
    return { ...outcome, idempotencyKey };
  }

  private chooseAnew(choices: Partial<WithdrawalChoices>): void {
    this.key = createIdempotencyKey();
    this.state.change(choices);
  }

  private track({ amountMinor, method }: PendingWithdrawal, outcome: AttemptOutcome): void {
    if (outcome.kind === 'refused') {
      trackMobileEvent('coach_withdraw_failed', { error_code: outcome.error });
    } else if (outcome.kind === 'made') {
      trackMobileEvent('coach_withdraw_submitted', {
        currency: this.summary.currency,
        amount_bucket: amountBucket(amountMinor),
        payout_method: method,
      });
    }
  }
}
