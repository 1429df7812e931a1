/*
 * Checks the flags for country names, a bare two-letter code and unknown input.
 */
import { nationalityFlag } from './nationalityFlag';

test.each([
  ['usa', '🇺🇸'],
  [' Hong Kong ', '🇭🇰'],
  ['fr', '🇫🇷'],
  ['Deutschland', undefined],
  ['', undefined],
])('the flag of "%s" is %s', (nationality, flag) => {
  expect(nationalityFlag(nationality)).toBe(flag);
});
