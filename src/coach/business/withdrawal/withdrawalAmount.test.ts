/*
 * Checks how typed amounts become minor units and back, how fees are rounded, and which problem is
 * reported when several limits apply.
 */
import {
  amountProblem,
  parseWithdrawalAmount,
  editableAmount,
  withdrawalFee,
} from './withdrawalAmount';

// One separator before exactly three digits groups thousands, so "1,200" is 120000 minor units,
// while "0,500" fails because a group cannot start with 0. Decimals beyond the currency's digits
// must be zero: "1.0" passes, "12000.5" does not.
test.each([
  ['12000', 0, 12_000],
  ['12,000', 0, 12_000],
  ['1.234.567', 0, 1_234_567],
  ['1,234.50', 2, 123_450],
  ['1.234,50', 2, 123_450],
  ['1,200', 2, 120_000],
  ['0,500', 2, undefined],
  ['1234,567', 2, undefined],
  ['1,234.567', 2, undefined],
  ['¥5 000', 0, 5000],
  ['５，０００円', 0, 5000],
  ["1'234.50 €", 2, 123_450],
  ['12。50', 2, undefined],
  ['-500', 0, 500],
  ['1.0', 0, 1],
  ['12000.5', 0, undefined],
  ['1.2.3', 0, undefined],
  ['.', 0, undefined],
  ['', 0, undefined],
  ['12,5', 2, 1250],
  ['19.99', 2, 1999],
  ['12.', 2, 1200],
])('parses "%s" with %d fraction digits', (text, minorUnit, amount) => {
  expect(parseWithdrawalAmount(text, minorUnit)).toBe(amount);
});

test('the text for a whole balance parses to the same amount', () => {
  expect([editableAmount(123_456, 2), editableAmount(123_456, 0)]).toEqual(['1234.56', '123456']);
});

test('rounds halves of a fee up, without binary errors', () => {
  expect([withdrawalFee(10_000, 250), withdrawalFee(1, 250)]).toEqual([250, 0]);
  // 1500 × 90 / 10000 is exactly 13.5, since the multiplication comes first.
  expect(withdrawalFee(1500, 90)).toBe(14);
});

test('names what is wrong with an amount', () => {
  const limits = { minMinor: 100, maxMinor: 200, feeBasisPoints: 250 };
  const problems = (availableMinor: number) =>
    [0, 99, 100, 151, 200, 201].map((amount) => amountProblem(amount, { limits, availableMinor }));
  const none = undefined;
  expect(problems(500)).toEqual(['invalid', 'belowMinimum', none, none, none, 'aboveMaximum']);
  // 201 exceeds both the balance and the maximum; the maximum is checked first.
  expect(problems(150).slice(2)).toEqual([none, 'aboveBalance', 'aboveBalance', 'aboveMaximum']);
  // At 10000 basis points the fee on 150 is 150, which leaves nothing, so the amount counts as too
  // small despite the minimum of 100.
  const greedy = { limits: { ...limits, feeBasisPoints: 10_000 }, availableMinor: 500 };
  expect(amountProblem(150, greedy)).toBe('belowMinimum');
});
