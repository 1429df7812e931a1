import { records, type State } from '../../core/State';

export interface PayoutAccount {
  id: string;
  coachId: string;
  country: string;
  /** The bank details. The field names depend on the country. */
  fields: Record<string, string>;
  isDefault: boolean;
}

/** All payout accounts, oldest first. */
export const payoutAccounts = records<PayoutAccount[]>(() => []);

export const payoutAccountsOf = (state: State, coachId: string): PayoutAccount[] =>
  payoutAccounts(state).filter((account) => account.coachId === coachId);
