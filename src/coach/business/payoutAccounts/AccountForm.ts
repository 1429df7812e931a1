import type { MessageKey } from '@/i18n/catalogs/messageCatalog';
import type { ApiFailure } from '@/runtime/network/apiClient';
import { ObservableState } from '@/runtime/ObservableState';

import { fetchCoachProfile } from '../../coachProfileApi';
import { wasNotProcessed, mayHaveSucceeded } from '../../writeFailures';
import { fetchPayoutAccount, fetchPayoutBankOptions } from '../coachOperationsApi';
import type { PayoutAccount, PayoutBankOption } from '../records/payoutAccountRecords';
import { accountProblems } from './accountChecks';
import { payoutAccountInput } from './accountInput';
import { AccountSaving } from './AccountSaving';
import { type AccountValues, emptyAccountValues, savedAccountValues } from './accountValues';
import { type BankCountry, bankCountryOf } from './bankCountries';

export interface AccountFormState {
  values: AccountValues;
  /** The coach's verified name; undefined until it has loaded, and empty when there is none. */
  legalName: string | undefined;
  legalNameFailed: boolean;
  /** The banks of the selected country; undefined until they have loaded. */
  banks: PayoutBankOption[] | undefined;
  banksFailed: boolean;
  loadingAccount: boolean;
  saving: boolean;
  error: MessageKey | undefined;
}

export function canSaveAccount({
  values,
  legalName = '',
  loadingAccount,
}: AccountFormState): boolean {
  return !loadingAccount && accountProblems(values, legalName).length === 0;
}

/** Only a refusal means that the details are wrong; other failures are temporary. */
function saveFailureText(failure: ApiFailure): MessageKey {
  if (failure.error === 'COACH_LEGAL_NAME_REQUIRED') return 'coachWallet.legalNameRequired';
  const isRefusal = !mayHaveSucceeded(failure) && !wasNotProcessed(failure);
  return isRefusal ? 'coachWallet.accountSaveFailed' : 'coachWallet.operationFailed';
}

/** The state of the payout account form. Bank details exist only here, while the form is open. */
export class AccountForm {
  readonly state: ObservableState<AccountFormState>;
  private readonly saving: AccountSaving;
  private readonly leftValues = new Map<BankCountry, AccountValues>();

  constructor(private readonly editing: PayoutAccount | undefined) {
    this.saving = new AccountSaving(editing?.id);
    this.state = new ObservableState<AccountFormState>({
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

  readonly loadLegalName = async (): Promise<void> => {
    this.state.change({ legalNameFailed: false });
    const response = await fetchCoachProfile();
    const legalName = response.ok ? response.data.profile.real_name.trim() : undefined;
    this.state.change({ legalName, legalNameFailed: !response.ok });
    this.fillHolderName();
  };

  readonly loadBanks = async (): Promise<void> => {
    const { country } = this.values;
    this.state.change({ banks: undefined, banksFailed: false });
    const response = await fetchPayoutBankOptions(country.code);
    if (country !== this.values.country) return;
    this.state.change(response.ok ? { banks: response.data.items } : { banksFailed: true });
  };

  readonly change = (changes: Partial<AccountValues>): void => {
    this.state.change({ values: { ...this.values, ...changes } });
  };

  /**
   * Accounts in different countries share only the details of their holder. The others are kept for
   * a coach who returns to the country.
   */
  readonly chooseCountry = (country: BankCountry): void => {
    const { values } = this;
    if (country === values.country) return;
    this.leftValues.set(values.country, values);
    this.state.change({ error: undefined });
    const { holderName, latinName, phone, address, city, postalCode } = values;
    this.replaceValues({
      ...(this.leftValues.get(country) ?? emptyAccountValues(country)),
      ...{ holderName, latinName, phone, address, city, postalCode },
    });
  };

  /** Returns `saved`, the text key of the failure, or undefined when saving did not start. */
  async save(): Promise<'saved' | MessageKey | undefined> {
    const state = this.state.read();
    if (state.saving || !canSaveAccount(state)) return undefined;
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
    const countryChanged = values.country !== this.values.country;
    this.state.change({ values });
    if (countryChanged) void this.loadBanks();
  }

  /** The profile and the account load in any order, and the account may have no holder name. */
  private fillHolderName(): void {
    if (!this.values.holderName) this.change({ holderName: this.state.read().legalName ?? '' });
  }

  private async loadAccount(): Promise<void> {
    if (!this.editing) return;
    const response = await fetchPayoutAccount(this.editing.id);
    if (response.ok) this.replaceValues(savedAccountValues(response.data));
    this.fillHolderName();
    const error = response.ok ? undefined : 'coachWallet.accountLoadFailed';
    this.state.change({ loadingAccount: false, error });
  }
}
