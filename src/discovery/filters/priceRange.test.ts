/*
 * Checks that changing one price limit never leaves a range with equal or crossed limits, and how
 * a range is worded. The wording differs between the selected range and an option in a list.
 */
import { inEnglish } from '@/testing/testTexts';

import { chosenPriceText, priceRangeText, withMaxPrice, withMinPrice } from './priceRange';

const range = (minPrice: string, maxPrice: string) => ({ minPrice, maxPrice });

test.each([
  [
    'a minimum equal to the maximum removes the maximum',
    range('', '30000'),
    'min',
    '30000',
    '30000',
    '',
  ],
  ['a lower minimum keeps the maximum', range('', '30000'), 'min', '9000', '9000', '30000'],
  [
    'a maximum equal to the minimum removes the minimum',
    range('30000', ''),
    'max',
    '30000',
    '',
    '30000',
  ],
  ['removing the maximum keeps the minimum', range('30000', '35000'), 'max', '', '30000', ''],
])('%s', (_case, before, bound, value, minPrice, maxPrice) => {
  // The limit just set wins; the other one gives way.
  const change = bound === 'min' ? withMinPrice : withMaxPrice;
  expect(change(before, value)).toEqual({ minPrice, maxPrice });
});

// Only a range with a minimum and no maximum is worded differently: "Min ¥18000" when selected,
// "¥18000+" as an option.
test.each([
  ['', '', 'Any price', 'Any price'],
  ['8000', '12000', '¥8000-¥12000', '¥8000-¥12000'],
  ['', '8000', 'Max ¥8000', 'Max ¥8000'],
  ['18000', '', 'Min ¥18000', '¥18000+'],
])('from "%s" to "%s" is "%s" when selected and "%s" as an option', (min, max, chosen, offered) => {
  const format = (amount: number) => `¥${amount}`;
  expect(chosenPriceText(range(min, max), inEnglish, format)).toBe(chosen);
  expect(priceRangeText(range(min, max), inEnglish, format)).toBe(offered);
});
