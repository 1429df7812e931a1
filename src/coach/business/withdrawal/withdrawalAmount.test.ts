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
])('reads "%s" with %d fraction digits', (text, minorUnit, amount) => {
  expect(parseWithdrawalAmount(text, minorUnit)).toBe(amount);
});

test('a whole balance is typed so that it reads the same again', () => {
  expect([typedAmount(123_456, 2), typedAmount(123_456, 0)]).toEqual(['1234.56', '123456']);
});

test('a fee rounds halves up, exactly', () => {
  expect([withdrawalFee(10_000, 250), withdrawalFee(1, 250)]).toEqual([250, 0]);
  expect(withdrawalFee(1500, 90)).toBe(14);
});

test('both limits can be withdrawn, but nothing that the fee eats up', () => {
  const limits = { minMinor: 100, maxMinor: 200, feeBasisPoints: 250 };
  const amounts = [99, 100, 200, 201];
  expect(amounts.filter((amount) => isWithdrawableAmount(amount, limits))).toEqual([100, 200]);
  expect(isWithdrawableAmount(150, { ...limits, feeBasisPoints: 10_000 })).toBe(false);
});
