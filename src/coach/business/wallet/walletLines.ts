import type { Locale } from '@/i18n/locales';

import type { WalletLedgerItem, WithdrawalRecord } from '../records/walletRecords';
import {
  groupRowsByMonth,
  groupWithdrawalLedgerItems,
  type WithdrawalLedgerRow,
} from './ledgerRows';

export type WalletTab = 'ledger' | 'withdrawals' | 'accounts';

type LineContent =
  | { kind: 'month'; label: string }
  | { kind: 'request'; withdrawal: WithdrawalRecord }
  | WithdrawalLedgerRow;

/**
 * A line of the wallet's list. The first and last lines have round corners, so that the list looks
 * like one card.
 */
export interface WalletLine {
  key: string;
  content: LineContent;
  isFirst: boolean;
  isLast: boolean;
}

function keyOf(content: LineContent): string {
  if (content.kind === 'month') return `month:${content.label}`;
  if (content.kind === 'withdrawal') return content.key;
  return content.kind === 'ledger' ? content.item.id : content.withdrawal.id;
}

const linesOf = (contents: LineContent[]): WalletLine[] =>
  contents.map((content, place) => ({
    key: keyOf(content),
    content,
    isFirst: place === 0,
    isLast: place === contents.length - 1,
  }));

/** Combines the entries of all loaded pages, because a withdrawal may span several pages. */
export function ledgerLines(
  items: readonly WalletLedgerItem[],
  locale: Locale,
  unknownMonth: string,
): WalletLine[] {
  const months = groupRowsByMonth(groupWithdrawalLedgerItems(items), locale, unknownMonth);
  return linesOf(months.flatMap(({ label, rows }) => [{ kind: 'month', label }, ...rows]));
}

export function withdrawalLines(withdrawals: readonly WithdrawalRecord[]): WalletLine[] {
  return linesOf(withdrawals.map((withdrawal) => ({ kind: 'request', withdrawal })));
}
