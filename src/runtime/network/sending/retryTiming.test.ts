import { parseRetryAfter } from './retryTiming';

const NOW = Date.UTC(2026, 0, 31, 12);

it.each([
  [null, undefined],
  ['', undefined],
  ['soon', undefined],
  ['Infinity', undefined],
  [' 2 ', 2_000],
  ['0.0005', 1],
  ['10', 5_000],
  ['-3', 0],
  ['Sat, 31 Jan 2026 12:00:03 GMT', 3_000],
  ['Sat, 31 Jan 2026 11:00:00 GMT', 0],
])('reads Retry-After %j as %j', (value, milliseconds) => {
  expect(parseRetryAfter(value, NOW)).toBe(milliseconds);
});
