/*
 * Checks how ledger entries are folded into one row per withdrawal and how rows are grouped by
 * month. The shared entries describe a withdrawal of 10,000 with a fee of 300, of which 9,700 is
 * paid out.
 */
import type { WalletLedgerItem } from '../records/walletRecords';
import { groupRowsByMonth, groupWithdrawalLedgerItems } from './ledgerRows';

/**
 * Entries belong to withdrawal `w` unless overridden, so tests of ordinary ledger rows must set
 * withdrawalId to undefined.
 */
const entry = (type: string, amountMinor: number, more: Partial<WalletLedgerItem> = {}) => ({
  id: type,
  type,
  amountMinor,
  createdAt: '2027-03-10T12:00:00Z',
  withdrawalId: 'w',
  ...more,
});
const snapshot = { withdrawalAmountMinor: 10_000, withdrawalFeeMinor: 300 };
const apply = entry('withdraw_apply', -10_000, snapshot);
const success = entry('withdraw_success', -9700, { createdAt: '2027-03-12T12:00:00Z' });

// The unrelated lesson lies between the two entries, which shows that folding doesn't need them to
// be adjacent.
test('combines a withdrawal into one row, in the place of its first entry and with its latest time', () => {
  const lesson = entry('order_income', 30_000, { withdrawalId: undefined });
  expect(groupWithdrawalLedgerItems([apply, lesson, success])).toEqual([
    {
      kind: 'withdrawal',
      key: 'withdrawal:w',
      withdrawalId: 'w',
      status: 'paid',
      grossMinor: 10_000,
      feeMinor: 300,
      netMinor: 9700,
      createdAt: success.createdAt,
    },
    { kind: 'ledger', item: lesson },
  ]);
});

// Each case leaves out some entries. A return wins over a success, from an entry or from the
// snapshot's status. A lone rejection of 8,000 has no known fee, so its net is 8,000. A lone fee
// of 300 gives a gross of 0, and the net stops at 0 instead of becoming -300.
test.each([
  ['returned', [apply, success, entry('withdraw_return', 10_000)], [10_000, 300, 9700]],
  ['returned', [{ ...apply, withdrawalStatus: 'returned' }, success], [10_000, 300, 9700]],
  ['paid', [{ ...apply, withdrawalStatus: 'paid' }], [10_000, 300, 9700]],
  ['rejected', [entry('withdraw_reject', 8000)], [8000, 0, 8000]],
  ['processing', [entry('withdraw_fee', -300)], [0, 300, 0]],
])('determines the status %s from the entries that are loaded', (status, items, amounts) => {
  const [grossMinor, feeMinor, netMinor] = amounts;
  expect(groupWithdrawalLedgerItems(items)).toMatchObject([
    { status, grossMinor, feeMinor, netMinor },
  ]);
});

// March appears twice around April, yet forms one group at the place of its first row. The
// unreadable time `soon` gets a group of its own.
test('merges separated rows of a month, and groups invalid times separately', () => {
  const times = ['2027-03-20T12:00:00Z', '2027-04-10T12:00:00Z', 'soon', '2027-03-05T12:00:00Z'];
  const rows = groupWithdrawalLedgerItems(
    times.map((createdAt) => entry('order_income', 1, { createdAt, withdrawalId: undefined })),
  );
  const months = groupRowsByMonth(rows, 'en', 'Unknown date');
  expect(months.map((month) => [month.label, month.rows.length])).toEqual([
    ['March 2027', 2],
    ['April 2027', 1],
    ['Unknown date', 1],
  ]);
});
