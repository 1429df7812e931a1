/*
 * Pins the exact texts for fee percentages and sent amounts, among them a payout without a rate
 * and a returned withdrawal without any text.
 */
import { inEnglish } from '@/testing/testTexts';

import { readWithdrawal } from '../records/walletRecords';
import { amountSentText, feePercent } from './walletRules';

test('formats a fee with two fraction digits or none', () => {
  expect([250, 300, 5].map(feePercent)).toEqual(['2.50', '3', '0.05']);
});

test.each([
  ['paid', 'USD', 'Actual amount sent $64.25 · FX rate 1\u00a0JPY\u00a0=\u00a00.006425\u00a0USD'],
  ['paid', 'JPY', 'Actual amount sent ¥6,425'],
  ['returned', 'USD', undefined],
])('formats the amount sent for a %s withdrawal in %s', (status, payoutCurrency, text) => {
  // The same 6425 minor units read as $64.25 in USD but as ¥6,425 in JPY.
  const sent = { status, payoutCurrency, payoutAmountMinor: 6425, payoutFxRate: 0.006425 };
  expect(amountSentText(readWithdrawal(sent), 'JPY', inEnglish, 'en')).toBe(text);
});
