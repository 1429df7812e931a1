import type { ApiResult } from '@/runtime/network/apiClient';

import { mayHaveSucceeded } from '../../writeFailures';
import {
  createPayoutAccount,
  fetchPayoutAccounts,
  updatePayoutAccount,
} from '../coachOperationsApi';
import { payoutCurrencyOf } from '../records/payoutAccountRecords';
import type { PayoutAccountInput } from './accountInput';

/**
 * Saves one account, even over several attempts. The server cannot recognize a repeated request, so
 * an account that has appeared in the list since the first request is assumed to come from it. That
 * account is then updated instead of created again.
 */
export class AccountSaving {
  /** The ids of the accounts that existed before the first request. */
  private earlierIds: ReadonlySet<string> | undefined;

  /** Without an id, a new account is created. */
  constructor(private id: string | undefined) {}

  async save(input: PayoutAccountInput): Promise<ApiResult<void>> {
    const { countryCode, template, fields } = input;
    if (!this.id) {
      const listed = await this.lookForStored(input);
      if (!listed.ok) return listed;
    }
    if (this.id) return updatePayoutAccount(this.id, countryCode, template, fields);

    const created = await createPayoutAccount(countryCode, template, fields);
    if (created.ok || !mayHaveSucceeded(created)) return created;
    await this.lookForStored(input);
    return this.id ? { ok: true, data: undefined } : created;
  }

  private async lookForStored(input: PayoutAccountInput): Promise<ApiResult<unknown>> {
    const listed = await fetchPayoutAccounts();
    if (!listed.ok) return listed;
    const { items } = listed.data;
    this.earlierIds ??= new Set(items.map(({ id }) => id));
    this.id = items.find(
      (account) =>
        !this.earlierIds?.has(account.id) &&
        account.bankCountry === input.countryCode &&
        payoutCurrencyOf(account) === input.fields.payout_currency,
    )?.id;
    return listed;
  }
}
