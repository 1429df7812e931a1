/*
 * Checks the pure rules for rescheduling with tables of cases: how a price change is classified,
 * whether the chosen slots are long enough, and which dates are offered.
 */
import { classifyReschedulePriceChange, isEnough, railDateKeys } from './rescheduleRules';

// Amounts are checked before currencies, so -1 with an empty currency gives `invalid_amount`. The
// code " jpy" passes because it is trimmed and put in upper case first.
test.each([
  [10_000, 12_000, 'JPY', { kind: 'topup', amount: 2_000, currency: 'JPY' }],
  [10_000, 8_000, ' jpy', { kind: 'decrease', amount: 2_000, currency: 'JPY' }],
  [10_000, 10_000, 'JPY', { kind: 'unchanged', amount: 0, currency: 'JPY' }],
  ['10000', 10_000, 'JPY', { kind: 'invalid', reason: 'invalid_amount' }],
  [10_000, -1, '', { kind: 'invalid', reason: 'invalid_amount' }],
  [10_000, 10_000, 'yens', { kind: 'invalid', reason: 'invalid_currency' }],
  [10_000, 10_000, 'EUR', { kind: 'invalid', reason: 'currency_mismatch' }],
])('from %p yen to %p %s', (originalPayable, newPayable, previewCurrency, change) => {
  const prices = { originalPayable, newPayable, orderCurrency: 'JPY', previewCurrency };
  expect(classifyReschedulePriceChange(prices)).toEqual(change);
});

// An empty choice is not enough even for 0 hours.
test.each([
  [[1.5], 2, false],
  [[1.5, 1], 2, true],
  [[], 0, false],
  [[1], 0, true],
])('checks slots of %j hours for a lesson of %d hours', (lengths, orderHours, enough) => {
  const slots = lengths.map((hours) => ({ id: '', start: '', end: '', hours }));
  expect(isEnough(slots, orderHours)).toBe(enough);
});

// Weekly lessons stretch the usual 21 dates to 31, so that the last lesson on January 26 is still
// among them.
test.each([
  ['soon', ['2026-12-29'], 21, '2026-12-27', '2027-01-16'],
  ['in two months', ['2027-02-25', '2027-02-26'], 21, '2027-02-15', '2027-03-07'],
  ['each week', ['2026-12-29', '2027-01-26'], 31, '2026-12-27', '2027-01-26'],
])('offers the dates near a lesson that is %s', (_, lessons, count, first, last) => {
  const keys = railDateKeys(Date.parse('2026-12-26T12:00:00Z'), lessons);
  expect([keys.length, keys[0], keys.at(-1)]).toEqual([count, first, last]);
});
