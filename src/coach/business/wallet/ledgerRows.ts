import { formatInstant } from '@/domain/formatters';
import type { Locale } from '@/i18n/locales';

import type { WalletLedgerItem } from '../records/walletRecords';

export interface FoldedWithdrawal {
  kind: 'withdrawal';
  key: string;
  withdrawalId: string;
  status: 'paid' | 'returned' | 'rejected' | 'processing';
  grossMinor: number;
  feeMinor: number;
  netMinor: number;
  /** The time of the latest entry. */
  createdAt: string;
}

export type WithdrawalLedgerRow = { kind: 'ledger'; item: WalletLedgerItem } | FoldedWithdrawal;

/** Amounts of entries must not be added up: the frozen amount, payment and fee overlap. */
function fold(withdrawalId: string, entries: WalletLedgerItem[]): FoldedWithdrawal {
  const first = (type: string) => entries.find((entry) => entry.type === type);
  const success = first('withdraw_success');
  const reject = first('withdraw_reject');
  const snapshot = entries.find((entry) => entry.withdrawalAmountMinor !== undefined);
  const entryStatus = snapshot?.withdrawalStatus;

  const grossEntry = first('withdraw_apply') ?? reject ?? success;
  const grossMinor = Math.abs(snapshot?.withdrawalAmountMinor ?? grossEntry?.amountMinor ?? 0);
  const feeMinor = Math.abs(
    snapshot?.withdrawalFeeMinor ?? first('withdraw_fee')?.amountMinor ?? 0,
  );

  let status: FoldedWithdrawal['status'] = 'processing';
  if (first('withdraw_return') || entryStatus === 'returned') status = 'returned';
  else if (success || entryStatus === 'paid') status = 'paid';
  else if (reject || entryStatus === 'rejected') status = 'rejected';

  return {
    kind: 'withdrawal',
    key: `withdrawal:${withdrawalId}`,
    withdrawalId,
    status,
    grossMinor,
    feeMinor,
    netMinor: success ? Math.abs(success.amountMinor) : Math.max(0, grossMinor - feeMinor),
    createdAt: entries.reduce((last, { createdAt }) => (createdAt > last ? createdAt : last), ''),
  };
}

/** Combines all entries of a withdrawal into one row, at the position of the first entry. */
export function groupWithdrawalLedgerItems(
  items: readonly WalletLedgerItem[],
): WithdrawalLedgerRow[] {
  const entriesOf = new Map<string, WalletLedgerItem[]>();
  for (const item of items) {
    const { withdrawalId: id } = item;
    if (id) entriesOf.set(id, [...(entriesOf.get(id) ?? []), item]);
  }
  return items.flatMap((item): WithdrawalLedgerRow[] => {
    if (!item.withdrawalId) return [{ kind: 'ledger', item }];
    const entries = entriesOf.get(item.withdrawalId) ?? [];
    return entries[0] === item ? [fold(item.withdrawalId, entries)] : [];
  });
}

/** Groups the rows by month in the device's time zone, in the order of each month's first row. */
export function groupRowsByMonth(
  rows: readonly WithdrawalLedgerRow[],
  locale: Locale,
  unknownMonth: string,
): { label: string; rows: WithdrawalLedgerRow[] }[] {
  // Formats only the first row of each month, because all rows are grouped again with every page.
  const months = new Map<number, { label: string; rows: WithdrawalLedgerRow[] }>();
  for (const row of rows) {
    const { createdAt } = row.kind === 'ledger' ? row.item : row;
    const date = new Date(createdAt || NaN);
    const key = date.getFullYear() * 12 + date.getMonth();
    const month = months.get(key) ?? {
      label: formatInstant(createdAt, locale, { month: 'long', year: 'numeric' }) ?? unknownMonth,
      rows: [],
    };
    month.rows.push(row);
    months.set(key, month);
  }
  return [...months.values()];
}
