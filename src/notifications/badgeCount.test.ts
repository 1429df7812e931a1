import { formatBadgeCount } from './badgeCount';

test.each([
  [undefined, undefined],
  [NaN, undefined],
  [-1, undefined],
  [0, undefined],
  [9, '9'],
  [10, '9+'],
  [99, '9+'],
  [100, '99+'],
])('writes %s as %s', (count, text) => {
  expect(formatBadgeCount(count)).toBe(text);
});
