import {
  isWithdrawableAmount,
  parseWithdrawalAmount,
  typedAmount,
  withdrawalFee,
} from './withdrawalAmount';

test.each([
  ['12000', 0, 12_000],
  ['12,000', 0, 12],
  ['¥5 000', 0, 5000],
  ['-500', 0, 500],
  ['1.0', 0, 1],
  ['12000.5', 0, undefined],
  ['1.2.3', 0, undefined],
  ['.', 0, undefined],
  ['', 0, undefined],
  ['12,5', 2, 1250],
  ['19.99', 2, 1999],
  ['12.345', 2, undefined],
])('parses "%s" with %d fraction digits', (text, minorUnit, amount) => {
  expect(parseWithdrawalAmount(text, minorUnit)).toBe(amount);
});

test('the text for a whole balance parses to the same amount', () => {
  expect([typedAmount(123_456, 2), typedAmount(123_456, 0)]).toEqual(['1234.56', '123456']);
});

test('rounds halves of a fee up, without binary errors', () => {
  expect([withdrawalFee(10_000, 250), withdrawalFee(1, 250)]).toEqual([250, 0]);
  expect(withdrawalFee(1500, 90)).toBe(14);
});

test('accepts both limits, but no amount that the fee would use up', () => {
  const limits = { minMinor: 100, maxMinor: 200, feeBasisPoints: 250 };
  const amounts = [99, 100, 200, 201];
  expect(amounts.filter((amount) => isWithdrawableAmount(amount, limits))).toEqual([100, 200]);
  expect(isWithdrawableAmount(150, { ...limits, feeBasisPoints: 10_000 })).toBe(false);
});
