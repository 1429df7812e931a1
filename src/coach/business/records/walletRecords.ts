import {
  countOf,
  type Fields,
  fieldsOf,
  numberOf,
  recordsOf,
  textOf,
  textOrNull,
} from '@/domain/fields';

import { type CashPickup, readCashPickup } from './cashPickupRecords';

/** The currency of amounts. `minorUnit` is its number of fraction digits, such as 0 for yen. */
export interface MoneyUnit {
  currency: string;
  minorUnit: number;
}

export interface WithdrawalLimits {
  minMinor: number;
  maxMinor: number;
  /** In hundredths of a percent of the amount. */
  feeBasisPoints: number;
}

export interface WalletSummary extends MoneyUnit {
  availableMinor: number;
  frozenMinor: number;
  estimatedIncomeMinor: number;
  withdrawEnabled: boolean;
  withdrawDisabledReason: string | null;
  cashPickupSupported: boolean;
  limits: WithdrawalLimits;
}

export interface WalletLedgerItem {
  id: string;
  type: string;
  /** Positive for a credit, negative for a debit. */
  amountMinor: number;
  createdAt: string;
  orderId?: string | undefined;
  /** Shared by all entries of one withdrawal. Some entries also include its status at that time. */
  withdrawalId?: string | undefined;
  withdrawalAmountMinor?: number | undefined;
  withdrawalFeeMinor?: number | undefined;
  withdrawalStatus?: string | undefined;
}

export type PayoutMethod = 'bank_transfer' | 'cash_pickup';

export interface WithdrawalRecord {
  id: string;
  status: string;
  /** The amount that leaves the wallet, including the fee. */
  amountMinor: number;
  feeMinor: number;
  createdAt: string;
  payoutMethod: PayoutMethod;
  payoutAccount: { accountNumberMasked: string } | null;
  payoutCurrency: string | null;
  /** In minor units of `payoutCurrency`, not of the wallet's currency. */
  payoutAmountMinor: number | null;
  payoutFxRate: number | null;
  rejectionNote: string | null;
  cashPickup: CashPickup | null;
}

/** The server's response after creating a withdrawal. */
export type MadeWithdrawal = Pick<WithdrawalRecord, 'id' | 'status'>;

const MAX_FRACTION_DIGITS = 4;

/** Returns undefined when the currency or its fraction digits are unknown. */
export function readMoneyUnit(record: Fields): MoneyUnit | undefined {
  const currency = textOf(record.currency).toUpperCase();
  const minorUnit = numberOf(record.minorUnit) ?? NaN;
  const isKnown = Number.isInteger(minorUnit) && minorUnit >= 0 && minorUnit <= MAX_FRACTION_DIGITS;
  return currency && isKnown ? { currency, minorUnit } : undefined;
}

function readLimits(limits: Fields): WithdrawalLimits | undefined {
  const minMinor = numberOf(limits.minMinor);
  const maxMinor = numberOf(limits.maxMinor);
  const feeBasisPoints = numberOf(limits.feeBasisPoints);
  if (minMinor === undefined || maxMinor === undefined || feeBasisPoints === undefined) {
    return undefined;
  }
  return { minMinor, maxMinor, feeBasisPoints };
}

export function readWalletSummary(wallet: Fields): WalletSummary | undefined {
  const unit = readMoneyUnit(wallet);
  const limits = readLimits(fieldsOf(wallet.limits));
  const availableMinor = numberOf(wallet.availableMinor);
  if (!unit || !limits || availableMinor === undefined) return undefined;
  return {
    ...unit,
    availableMinor,
    frozenMinor: countOf(wallet.frozenMinor),
    estimatedIncomeMinor: countOf(wallet.estimatedIncomeMinor),
    withdrawEnabled: wallet.withdrawEnabled === true,
    withdrawDisabledReason: textOrNull(wallet.withdrawDisabledReason),
    cashPickupSupported: wallet.cashPickupSupported === true,
    limits,
  };
}

export const readLedgerItem = (item: Fields): WalletLedgerItem => ({
  id: textOf(item.id),
  type: textOf(item.type),
  amountMinor: countOf(item.amountMinor),
  createdAt: textOf(item.createdAt),
  orderId: textOf(item.orderId) || undefined,
  withdrawalId: textOf(item.withdrawalId) || undefined,
  withdrawalAmountMinor: numberOf(item.withdrawalAmountMinor),
  withdrawalFeeMinor: numberOf(item.withdrawalFeeMinor),
  withdrawalStatus: textOf(item.withdrawalStatus) || undefined,
});

export const readMadeWithdrawal = (item: Fields): MadeWithdrawal => ({
  id: textOf(item.id),
  status: textOf(item.status),
});

export function readFoundWithdrawal(item: Fields): MadeWithdrawal | undefined {
  const withdrawal = readMadeWithdrawal(item);
  return withdrawal.id ? withdrawal : undefined;
}

export function readWithdrawal(item: Fields): WithdrawalRecord {
  const accountNumberMasked = textOf(fieldsOf(item.payoutAccount).accountNumberMasked);
  return {
    ...readMadeWithdrawal(item),
    amountMinor: countOf(item.amountMinor),
    feeMinor: countOf(item.feeMinor),
    createdAt: textOf(item.createdAt),
    payoutMethod: item.payoutMethod === 'cash_pickup' ? 'cash_pickup' : 'bank_transfer',
    payoutAccount: accountNumberMasked ? { accountNumberMasked } : null,
    payoutCurrency: textOf(item.payoutCurrency).toUpperCase() || null,
    payoutAmountMinor: numberOf(item.payoutAmountMinor) ?? null,
    payoutFxRate: numberOf(item.payoutFxRate) ?? null,
    rejectionNote: textOrNull(item.rejectionNote),
    cashPickup: item.cashPickup ? readCashPickup(fieldsOf(item.cashPickup)) : null,
  };
}

export interface Page<Item> {
  items: Item[];
  nextCursor: string | null;
}

/** Creates the reader for a list. A response without a list is a failure, not an empty list. */
export function pageOf<Item>(readItem: (item: Fields) => Item) {
  return ({ items, nextCursor }: Fields): Page<Item> | undefined =>
    Array.isArray(items)
      ? { items: recordsOf(items).map(readItem), nextCursor: textOrNull(nextCursor) }
      : undefined;
}
