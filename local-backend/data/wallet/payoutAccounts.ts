import { records, type State } from '../../core/state';

export interface PayoutAccount {
  id: string;
  coachId: string;
  country: string;
  /** The bank details, by the names of the country's template. */
  fields: Record<string, string>;
  isDefault: boolean;
}

/** The oldest first. */
export const payoutAccounts = records<PayoutAccount[]>(() => []);

export const payoutAccountsOf = (state: State, coachId: string): PayoutAccount[] =>
  payoutAccounts(state).filter((account) => account.coachId === coachId);
