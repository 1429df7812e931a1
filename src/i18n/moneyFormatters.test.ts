/*
 * Checks the money formatters together with the conversion and the reading of rates. The built-in
 * rates are used throughout, so each expected text can be worked out by hand.
 */
import {
  convertCurrencyAmount,
  FALLBACK_RATES,
  normalizeCurrencyRates,
} from './currencyConversion';
import { createMoneyFormatters } from './moneyFormatters';

// 150 yen × 0.0067 is 1.005 dollars, which must round up to 1.01. The tiny and negative yen
// amounts guard against exponent notation and "-0" in the text.
test.each([
  ['JPY', 12_000, '¥12,000'],
  ['USD', 12_000, 'US$80.40'],
  ['CNY', 12_000, 'CNY 507.96'],
  ['TWD', 12_000, 'TWD 2,520.00'],
  ['EUR', 8_000, '€49.60'],
  ['HKD', 1, 'HK$0.05'],
  ['USD', 150, 'US$1.01'],
  ['JPY', 0.5, '¥1'],
  ['JPY', -0.2, '¥0'],
  ['JPY', 1e-9, '¥0'],
  ['USD', NaN, 'US$0.00'],
  ['JPY', null, '¥0'],
] as const)('in %s, %p yen are %p', (currency, amount, text) => {
  expect(createMoneyFormatters(currency, FALLBACK_RATES).formatJpy(amount)).toBe(text);
});

// The limit of 1,000 applies after the conversion: 200,000 yen are 1,340 dollars, hence 1.3k,
// while 8,000 yen are only 49.60 euros. From 10k on the decimal is dropped, so 15.5k becomes 16k.
test.each([
  ['JPY', 999, '¥999'],
  ['JPY', 1_000, '¥1k'],
  ['JPY', 1_500, '¥1.5k'],
  ['JPY', 10_000, '¥10k'],
  ['JPY', 15_500, '¥16k'],
  ['JPY', 1_234_567, '¥1,235k'],
  ['JPY', -12_000, '¥-12,000'],
  ['USD', 200_000, 'US$1.3k'],
  ['EUR', 8_000, '€49.60'],
] as const)('in %s, %p yen are %p in short form', (currency, amount, text) => {
  expect(createMoneyFormatters(currency, FALLBACK_RATES).formatJpyShort(amount)).toBe(text);
});

// Codes are trimmed and matched in any case: 6.7 dollars / 0.0067 are 1,000 yen.
test.each([
  ['JPY', 1_005, ' jpy ', '¥1,005'],
  ['USD', 100, 'USD', 'US$100.00'],
  ['USD', 1.005, 'USD', 'US$1.01'],
  ['JPY', 6.7, 'usd', '¥1,000'],
  ['USD', 12.5, 'GBP', 'GBP 12.5'],
  ['USD', 7, '', 'JPY 7'],
  ['USD', undefined, undefined, 'JPY 0'],
] as const)('in %s, %p of the currency %p are %p', (currency, amount, code, text) => {
  expect(createMoneyFormatters(currency, FALLBACK_RATES).formatCurrency(amount, code)).toBe(text);
});

test('an amount in an unknown currency is not converted', () => {
  expect(convertCurrencyAmount(5, 'GBP', 'USD')).toBe(5);
});

// Numeric strings count as rates, and a single valid rate is enough; the others then come from the
// built-in ones.
test.each([
  [{ USD: '0.0070' }, { ...FALLBACK_RATES, USD: 0.007 }],
  [
    { JPY: 1, HKD: 0.06, EUR: -1, TWD: 'many' },
    { ...FALLBACK_RATES, HKD: 0.06 },
  ],
  [{ USD: 0, EUR: -1, CNY: null, JPY: 1 }, null],
  [[0.1], null],
  [null, null],
])('normalizes the rates %j to %j', (input, expected) => {
  expect(normalizeCurrencyRates(input)).toEqual(expected);
});
