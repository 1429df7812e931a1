/*
 * Checks counts around the limits of 10 and 100, and unusable ones.
 */
import { formatBadgeCount } from './formatBadgeCount';

test.each([
  [NaN, undefined],
  [-1, undefined],
  [0, undefined],
  [9, '9'],
  [10, '9+'],
  [99, '9+'],
  [100, '99+'],
])('%s unread: %s', (count, text) => expect(formatBadgeCount(count)).toBe(text));
