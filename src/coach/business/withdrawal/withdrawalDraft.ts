import { isPayoutCurrency } from '../payoutAccounts/bankCountries';
import type {
  CashPickupLocation,
  CashPickupOptions,
  CashPickupSlot,
} from '../records/cashPickupRecords';
import { type PayoutAccount, payoutCurrencyOf } from '../records/payoutAccountRecords';
import type { PayoutMethod, WalletSummary } from '../records/walletRecords';
import type { PayoutTarget } from './pendingWithdrawalStore';
import { isWithdrawableAmount, parseWithdrawalAmount, withdrawalFee } from './withdrawalAmount';

/** What the coach has typed and chosen. */
export interface WithdrawalChoices {
  amountText: string;
  method: PayoutMethod;
  accountId: string;
  locationId: string;
  slotId: string;
}

/** What may be chosen from. Accounts and pickup times are missing until they are loaded. */
export interface WithdrawalOffer {
  summary: WalletSummary;
  accounts: readonly PayoutAccount[] | undefined;
  cash: CashPickupOptions | undefined;
}

/** What the choices come to. Without a readable amount all amounts are 0. */
export interface WithdrawalDraft {
  method: PayoutMethod;
  amountMinor: number;
  feeMinor: number;
  netMinor: number;
  account: PayoutAccount | undefined;
  location: CashPickupLocation | undefined;
  slot: CashPickupSlot | undefined;
  /** Where the money goes; only when the withdrawal can be sent as it is. */
  target: PayoutTarget | undefined;
}

export const offersCash = ({ currency }: WalletSummary) => currency === 'JPY';

/** Accounts that could not be loaded are not known to be none. */
export const offersTransfer = (accounts: WithdrawalOffer['accounts']) => accounts?.length !== 0;

/** Those that receive a currency which the platform pays in. */
export function payableAccounts(accounts: readonly PayoutAccount[]): PayoutAccount[] {
  return accounts.filter((account) => isPayoutCurrency(payoutCurrencyOf(account)));
}

export function slotsAt(cash: CashPickupOptions | undefined, locationId: string): CashPickupSlot[] {
  return cash?.slots.filter((slot) => slot.locationId === locationId) ?? [];
}

/** The places at which there is a time to book. */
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
  { summary: { limits, minorUnit }, accounts = [], cash }: WithdrawalOffer,
): WithdrawalDraft {
  const amountMinor = parseWithdrawalAmount(amountText, minorUnit) ?? 0;
  const feeMinor = withdrawalFee(amountMinor, limits.feeBasisPoints);
  const chosen = {
    method,
    account: accountId
      ? accounts.find(({ id }) => id === accountId)
      : (accounts.find(({ isDefault }) => isDefault) ?? accounts[0]),
    location: cash?.locations.find(({ id }) => id === locationId),
    slot: slotsAt(cash, locationId).find(({ id }) => id === slotId),
  };
  return {
    ...chosen,
    amountMinor,
    feeMinor,
    netMinor: Math.max(0, amountMinor - feeMinor),
    target: isWithdrawableAmount(amountMinor, limits) ? targetOf(chosen) : undefined,
  };
}
