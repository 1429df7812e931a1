import { isPayoutCurrency } from '../payoutAccounts/bankCountries';
import type {
  CashPickupLocation,
  CashPickupOptions,
  CashPickupSlot,
} from '../records/cashPickupRecords';
import { type PayoutAccount, payoutCurrencyOf } from '../records/payoutAccountRecords';
import type { PayoutMethod, WalletSummary } from '../records/walletRecords';
import type { PayoutTarget } from './pendingWithdrawalStore';
import {
  type AmountProblem,
  amountProblem,
  parseWithdrawalAmount,
  withdrawalFee,
} from './withdrawalAmount';

/** The values that the coach has typed and selected. */
export interface WithdrawalChoices {
  amountText: string;
  /** Undefined until the coach chooses one. */
  method: PayoutMethod | undefined;
  accountId: string;
  locationId: string;
  slotId: string;
}

/** The available options. Accounts and pickup times are undefined until they have loaded. */
interface WithdrawalOffer {
  summary: WalletSummary;
  accounts: readonly PayoutAccount[] | undefined;
  cash: CashPickupOptions | undefined;
}

/** The result of the choices. All amounts are 0 without a valid amount. */
export interface WithdrawalDraft {
  method: PayoutMethod;
  amountMinor: number;
  feeMinor: number;
  netMinor: number;
  /** What is wrong with the typed amount. */
  problem: AmountProblem | undefined;
  account: PayoutAccount | undefined;
  location: CashPickupLocation | undefined;
  slot: CashPickupSlot | undefined;
  /** The destination of the money; undefined until the withdrawal can be sent. */
  target: PayoutTarget | undefined;
}

export const offersCash = ({ currency }: WalletSummary) => currency === 'JPY';

/** Accounts that could not be loaded may still exist. */
export const offersTransfer = (accounts: WithdrawalOffer['accounts']) => accounts?.length !== 0;

/** Returns the accounts with a currency in which the platform pays. */
export function payableAccounts(accounts: readonly PayoutAccount[]): PayoutAccount[] {
  return accounts.filter((account) => isPayoutCurrency(payoutCurrencyOf(account)));
}

export function slotsAt(cash: CashPickupOptions | undefined, locationId: string): CashPickupSlot[] {
  return cash?.slots.filter((slot) => slot.locationId === locationId) ?? [];
}

/** Returns the places with free pickup times. */
export function openLocations(cash: CashPickupOptions | undefined): CashPickupLocation[] {
  return cash?.locations.filter(({ id }) => slotsAt(cash, id).length > 0) ?? [];
}

function targetOf(draft: Pick<WithdrawalDraft, 'method' | 'account' | 'location' | 'slot'>) {
  const { method, account, location, slot } = draft;
  if (method === 'bank_transfer') return account && { method, payoutAccountId: account.id };
  return (
    location && slot && { method, cashPickupLocationId: location.id, cashPickupSlotId: slot.id }
  );
}

export function withdrawalDraft(
  { amountText, method, accountId, locationId, slotId }: WithdrawalChoices,
  { summary, accounts, cash }: WithdrawalOffer,
): WithdrawalDraft {
  const { limits, minorUnit } = summary;
  const amountMinor = parseWithdrawalAmount(amountText, minorUnit) ?? 0;
  const feeMinor = withdrawalFee(amountMinor, limits.feeBasisPoints);
  const chosen = {
    method: offersTransfer(accounts) ? (method ?? 'bank_transfer') : 'cash_pickup',
    account: accountId
      ? accounts?.find(({ id }) => id === accountId)
      : (accounts?.find(({ isDefault }) => isDefault) ?? accounts?.[0]),
    location: cash?.locations.find(({ id }) => id === locationId),
    slot: slotsAt(cash, locationId).find(({ id }) => id === slotId),
  };
  return {
    ...chosen,
    amountMinor,
    feeMinor,
    netMinor: Math.max(0, amountMinor - feeMinor),
    problem: amountText.trim() ? amountProblem(amountMinor, summary) : undefined,
    target: amountProblem(amountMinor, summary) ? undefined : targetOf(chosen),
  };
}
