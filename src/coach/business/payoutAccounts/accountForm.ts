/*
 * Holds the state of the form for one payout account, loads what it needs and saves the result.
 * `open` starts the loads of the legal name, the banks and the account side by side, and each
 * writes its own part of the state when it arrives. Edits replace `values` as a whole, and `save`
 * checks them, converts them and sends them. Since answers may arrive in any order, the methods
 * read the current state again after waiting.
 */
import type { MessageKey } from '@/i18n/catalogs/messageCatalog';
import { heldState, type HeldState } from '@/runtime/heldState';

import type { CoachApiFailure } from '../../coachApi';
import { fetchCoachProfile } from '../../coachProfile';
import { isTurnedAway, isUnclear } from '../../writeFailures';
import { fetchPayoutAccount, fetchPayoutBankOptions } from '../coachOperationsApi';
import type { PayoutAccount, PayoutBankOption } from '../records/payoutAccountRecords';
import { accountProblems } from './accountChecks';
import { payoutAccountInput } from './accountInput';
import { AccountSaving } from './accountSaving';
import { type AccountValues, emptyAccountValues, savedAccountValues } from './accountValues';
import { type BankCountry, bankCountryOf } from './bankCountries';

export interface AccountFormState {
  values: AccountValues;
  /** The coach's verified name; undefined until it is loaded, empty when there is none. */
  legalName: string | undefined;
  legalNameFailed: boolean;
  /** The chosen country's; undefined until they are loaded. */
  banks: PayoutBankOption[] | undefined;
  banksFailed: boolean;
  loadingAccount: boolean;
  saving: boolean;
  error: MessageKey | undefined;
}

/**
 * A name that is not loaded counts as missing here, so saving has to wait for the profile. It also
 * waits for the account being edited, whose values would otherwise be overwritten by the blank
 * ones.
 */
export function canSave({ values, legalName = '', loadingAccount }: AccountFormState): boolean {
  return !loadingAccount && accountProblems(values, legalName).length === 0;
}

/** Only a refusal says anything about the details. */
function saveFailureText(failure: CoachApiFailure): MessageKey {
  if (failure.error === 'COACH_LEGAL_NAME_REQUIRED') return 'coachWallet.legalNameRequired';
  const isRefusal = !isUnclear(failure) && !isTurnedAway(failure);
  return isRefusal ? 'coachWallet.accountSaveFailed' : 'coachWallet.operationFailed';
}

/** The form of one payout account. Bank details live here while it is open, and nowhere else. */
export class AccountForm {
  readonly state: HeldState<AccountFormState>;
  private readonly saving: AccountSaving;

  constructor(private readonly editing: PayoutAccount | undefined) {
    // Kept for the life of the form, so a repeated attempt goes through the same object as the
    // first.
    this.saving = new AccountSaving(editing?.id);
    this.state = heldState<AccountFormState>({
      values: emptyAccountValues(bankCountryOf(editing?.bankCountry)),
      legalName: undefined,
      legalNameFailed: false,
      banks: undefined,
      banksFailed: false,
      loadingAccount: editing !== undefined,
      saving: false,
      error: undefined,
    });
  }

  async open(): Promise<void> {
    await Promise.all([this.loadLegalName(), this.loadBanks(), this.loadAccount()]);
  }

  loadLegalName = async (): Promise<void> => {
    this.state.change({ legalNameFailed: false });
    const answer = await fetchCoachProfile();
    // `undefined` means that the name is unknown, and an empty string that the profile has none.
    // Trimming turns a blank name into the latter.
    const legalName = answer.ok ? answer.data.profile.real_name.trim() : undefined;
    this.state.change({ legalName, legalNameFailed: !answer.ok });
    this.fillHolderName();
  };

  loadBanks = async (): Promise<void> => {
    // Remembered for the comparison after the request.
    const { country } = this.values;
    this.state.change({ banks: undefined, banksFailed: false });
    const answer = await fetchPayoutBankOptions(country.code);
    // Drops an answer that arrives too late. If the user goes from `JP` to `HK` while the Japanese
    // banks are loading, those banks must not appear under Hong Kong, whose own request is already
    // running.
    if (country !== this.values.country) return;
    this.state.change(answer.ok ? { banks: answer.data.items } : { banksFailed: true });
  };

  change = (changes: Partial<AccountValues>): void => {
    this.state.change({ values: { ...this.values, ...changes } });
  };

  /** Another country's account has nothing in common with this one. */
  chooseCountry = (country: BankCountry): void => {
    // Pressing the active country again must not erase what has been typed.
    if (country === this.values.country) return;
    this.state.change({ error: undefined });
    this.replaceValues(emptyAccountValues(country, this.state.read().legalName));
  };

  /** Returns `saved`, the text of the failure, or nothing when no save was begun. */
  async save(): Promise<'saved' | MessageKey | undefined> {
    const state = this.state.read();
    // Stops a second press from sending the account twice while the first save is running.
    if (state.saving || !canSave(state)) return undefined;
    this.state.change({ saving: true, error: undefined });
    const saved = await this.saving.save(payoutAccountInput(state.values));
    const error = saved.ok ? undefined : saveFailureText(saved);
    this.state.change({ saving: false, error });
    return error ?? 'saved';
  }

  private get values(): AccountValues {
    return this.state.read().values;
  }

  private replaceValues(values: AccountValues): void {
    // Has to be worked out before the state changes, because `this.values` then already returns
    // the new values.
    const isElsewhere = values.country !== this.values.country;
    this.state.change({ values });
    if (isElsewhere) void this.loadBanks();
  }

  /** Profile and account arrive in either order, and an account may name no holder. */
  private fillHolderName(): void {
    // Called after both loads. Whichever ends last finds the name if there is one, and a holder
    // that is already filled in is left alone.
    if (!this.values.holderName) this.change({ holderName: this.state.read().legalName ?? '' });
  }

  private async loadAccount(): Promise<void> {
    if (!this.editing) return;
    const answer = await fetchPayoutAccount(this.editing.id);
    // An account in another country than the form began with also makes `replaceValues` load that
    // country's banks.
    if (answer.ok) this.replaceValues(savedAccountValues(answer.data));
    this.fillHolderName();
    const error = answer.ok ? undefined : 'coachWallet.accountLoadFailed';
    // Comes after the values are in place, so `canSave` cannot allow saving in between.
    this.state.change({ loadingAccount: false, error });
  }
}
