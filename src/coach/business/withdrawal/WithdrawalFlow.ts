import { ObservableState } from '@/runtime/ObservableState';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';

import {
  createIdempotencyKey,
  fetchCashPickupOptions,
  fetchPayoutAccounts,
} from '../coachOperationsApi';
import type { CashPickupOptions } from '../records/cashPickupRecords';
import type { PayoutAccount } from '../records/payoutAccountRecords';
import type { MadeWithdrawal, PayoutMethod, WalletSummary } from '../records/walletRecords';
import { clearPendingWithdrawal, type PendingWithdrawal } from './pendingWithdrawalStore';
import { amountBucket, editableAmount } from './withdrawalAmount';
import { type WithdrawalOutcome, submitAttempt, type SubmitOutcome } from './WithdrawalAttempt';
import {
  offersCash,
  payableAccounts,
  openLocations,
  slotsAt,
  type WithdrawalChoices,
  type WithdrawalDraft,
  withdrawalDraft,
} from './withdrawalDraft';

export interface WithdrawalState extends WithdrawalChoices {
  step: 'form' | 'confirm';
  summary: WalletSummary;
  /** Like `cash`, undefined while loading and after a failure. */
  accounts: readonly PayoutAccount[] | undefined;
  accountsLoading: boolean;
  cash: CashPickupOptions | undefined;
  cashLoading: boolean;
  submitting: boolean;
  /** True when a submission got no response. The next one first looks up its outcome. */
  checking: boolean;
  /** The error code of the last submission, if it was refused. */
  refusal: string | undefined;
  result: MadeWithdrawal | undefined;
}

/** The props of each part of the form. */
export interface WithdrawalFormProps {
  flow: WithdrawalFlow;
  state: WithdrawalState;
  draft: WithdrawalDraft;
}

const SLOT_UNAVAILABLE_ERRORS = ['CASH_PICKUP_SLOT_FULL', 'CASH_PICKUP_SLOT_UNAVAILABLE'];

/**
 * One withdrawal, from the empty form to its result. It takes newer balances, accounts and times only
 * for the form, so that nothing changes during an attempt.
 */
export class WithdrawalFlow {
  readonly state: ObservableState<WithdrawalState>;
  /**
   * Changes when the coach edits the amount or the target. Repeated submissions use the same key.
   */
  private key = createIdempotencyKey();

  constructor(
    private readonly userId: string,
    summary: WalletSummary,
    walletAccounts: readonly PayoutAccount[] | undefined,
  ) {
    const accounts = walletAccounts && payableAccounts(walletAccounts);
    this.state = new ObservableState<WithdrawalState>({
      step: 'form',
      summary,
      amountText: '',
      method: undefined,
      accountId: '',
      locationId: '',
      slotId: '',
      accounts,
      accountsLoading: !accounts,
      cash: undefined,
      cashLoading: offersCash(summary),
      submitting: false,
      checking: false,
      refusal: undefined,
      result: undefined,
    });
  }

  draftOf(state: WithdrawalState): WithdrawalDraft {
    return withdrawalDraft(state, state);
  }

  open(): void {
    if (!this.state.read().accounts) void this.loadAccounts();
    if (offersCash(this.state.read().summary)) void this.loadCashOptions();
  }

  takeSummary(summary: WalletSummary): void {
    if (this.state.read().step === 'form') this.state.change({ summary });
  }

  /** For an account that was just added, which the wallet may load only after the form has opened. */
  takeAccounts(accounts: readonly PayoutAccount[]): void {
    if (this.state.read().step === 'form')
      this.state.change({ accounts: payableAccounts(accounts) });
  }

  readonly loadAccounts = async (): Promise<void> => {
    this.state.change({ accounts: undefined, accountsLoading: true });
    const response = await fetchPayoutAccounts();
    const accounts = response.ok ? payableAccounts(response.data.items) : undefined;
    this.state.change({ accounts, accountsLoading: false });
  };

  readonly loadCashOptions = async (): Promise<void> => {
    this.state.change({ cash: undefined, cashLoading: true });
    const response = await fetchCashPickupOptions();
    if (!response.ok) return this.state.change({ cashLoading: false });
    const cash = response.data;
    const places = openLocations(cash);
    const { locationId: chosenId } = this.state.read();
    const locationId = (places.find(({ id }) => id === chosenId) ?? places[0])?.id ?? '';
    // Selects the first time by default. If a selected time is gone, the coach has to choose again.
    const slotId = chosenId ? '' : (slotsAt(cash, locationId)[0]?.id ?? '');
    return this.state.change({ cash, cashLoading: false, locationId, slotId });
  };

  readonly typeAmount = (amountText: string) => this.startNewAttempt({ amountText });

  readonly chooseAccount = (accountId: string) => this.startNewAttempt({ accountId });

  readonly chooseSlot = (slotId: string) => this.startNewAttempt({ slotId });

  readonly chooseLocation = (locationId: string) => {
    const slotId = slotsAt(this.state.read().cash, locationId)[0]?.id ?? '';
    this.startNewAttempt({ locationId, slotId });
  };

  readonly chooseMethod = (method: PayoutMethod) => this.state.change({ method });

  readonly withdrawAll = () => {
    const { availableMinor, minorUnit } = this.state.read().summary;
    this.state.change({ amountText: editableAmount(availableMinor, minorUnit) });
  };

  readonly review = () => this.state.change({ step: 'confirm' });

  /**
   * An attempt that may have reached the server cannot be changed. Reloads the options if the
   * selected one no longer exists.
   */
  readonly back = () => {
    const { checking, submitting, refusal = '' } = this.state.read();
    if (checking || submitting) return;
    this.dismissRefusal();
    this.state.change({ step: 'form', refusal: undefined });
    if (SLOT_UNAVAILABLE_ERRORS.includes(refusal)) void this.loadCashOptions();
    if (refusal === 'BANK_ACCOUNT_NOT_FOUND') void this.loadAccounts();
  };

  /** Returns undefined when there is nothing to send, or when it is already being sent. */
  async submit(): Promise<SubmitOutcome | undefined> {
    const state = this.state.read();
    const { target, amountMinor } = this.draftOf(state);
    if (!target || state.submitting || state.result) return undefined;
    const idempotencyKey = this.key;
    const createdAt = new Date().toISOString();
    const attempt: PendingWithdrawal = { idempotencyKey, ...target, amountMinor, createdAt };

    this.state.change({ submitting: true, refusal: undefined });
    const outcome = await submitAttempt(this.userId, attempt, state.checking);
    if (outcome.kind === 'unsaved') {
      this.state.change({ submitting: false });
      return outcome;
    }
    this.state.change({
      submitting: false,
      checking: outcome.kind === 'unknown',
      refusal: outcome.kind === 'refused' ? outcome.error : undefined,
      result: outcome.kind === 'made' ? outcome.withdrawal : undefined,
    });
    this.track(attempt, outcome);
    return outcome;
  }

  /** Called when the coach leaves the form after reading the refusal. */
  dismissRefusal(): void {
    if (this.state.read().refusal) void clearPendingWithdrawal(this.userId, this.key);
  }

  private startNewAttempt(choices: Partial<WithdrawalChoices>): void {
    this.key = createIdempotencyKey();
    this.state.change(choices);
  }

  private track({ amountMinor, method }: PendingWithdrawal, outcome: WithdrawalOutcome): void {
    if (outcome.kind === 'refused') {
      trackMobileEvent('coach_withdraw_failed', { error_code: outcome.error });
    } else if (outcome.kind === 'made') {
      trackMobileEvent('coach_withdraw_submitted', {
        currency: this.state.read().summary.currency,
        amount_bucket: amountBucket(amountMinor),
        payout_method: method,
      });
    }
  }
}
