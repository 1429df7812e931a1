import { moneyText, scoreOutOfFive, timeText } from './businessTexts';
import { trendText } from './reviews/insightTexts';

test.each([
  [1500, 'JPY', 0, '¥1,500'],
  [123_450, 'EUR', 2, '€1,234.50'],
  [5, 'no code', 2, 'no code 0.05'],
])('formats %d minor units of %s with all fraction digits', (amount, currency, minorUnit, text) => {
  expect(moneyText(amount, { currency, minorUnit }, 'en')).toBe(text);
});

test('converts a score with a single rounding, halves away from zero', () => {
  expect([9.1, 8.5, 9, 0, 2.3].map(scoreOutOfFive)).toEqual(['4.6', '4.3', '4.5', '0.0', '1.2']);
  expect([1, 0, -1, -0.04, -0.5].map(trendText)).toEqual(['+0.5', '+0.0', '-0.5', '+0.0', '-0.3']);
});

test('formats a time in the given zone, and an invalid one as a dash', () => {
  const time = '2027-01-04T23:30:00Z';
  expect(timeText(time, 'dateAndTime', 'en', 'Asia/Tokyo')).toMatch(/^Jan 5, 2027, 8:30\sAM$/);
  expect(timeText('soon', 'date', 'en')).toBe('—');
  expect(timeText(time, 'date', 'en', 'Nowhere/Else')).toBe('—');
});
