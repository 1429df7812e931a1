/*
 * Checks the rounding, the code shown for an unknown currency, and the dash for a missing amount
 * or currency; an amount of 0 is still formatted.
 */
import { formatMoney } from './formatMoney';

test.each([
  [12000, 'JPY', 'en', '¥12,000'],
  [99.6, 'jpy', 'en', '¥100'],
  [0, 'USD', 'en', '$0.00'],
  [12.345, 'EUR', 'en', '€12.35'],
  [5, 'CNY', 'zh-CN', '¥5.00'],
  [5, 'XX', 'en', 'XX 5'],
  [null, 'JPY', 'en', '-'],
  [5, '', 'en', '-'],
])('formats %s %s in %s as %s', (amount, currency, locale, text) => {
  expect(formatMoney(amount, currency, locale)).toBe(text);
});
