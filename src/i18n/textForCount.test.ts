/*
 * Runs a table of counts through the real lookup and compares the finished sentences in three
 * languages.
 */
import { translateTo } from '@/testing/testTexts';

import { textForCount } from './textForCount';

// The number 1 selects an English singular, so 0 keeps the plural and the rating, passed as text,
// is not a count. With two counts, `adults: 1, children: 2` takes the singular stored under
// `adults`, and 1 and 1 take the one under `both`.
test.each([
  ['en', 'search.matchDaysCompact', { days: 1 }, '1 day matches'],
  ['en', 'search.matchDaysCompact', { days: 0 }, '0 days match'],
  ['zh-TW', 'search.matchDaysCompact', { days: 1 }, '1 天可預約'],
  ['en', 'search.detailReviewsBody', { rating: '5.0', count: 1 }, '5.0 average from 1 review'],
  ['en', 'booking.riderComposition', { adults: 2, children: 0 }, '2 adults · 0 children'],
  ['en', 'booking.riderComposition', { adults: 1, children: 2 }, '1 adult · 2 children'],
  ['en', 'booking.riderComposition', { adults: 2, children: 1 }, '2 adults · 1 child'],
  ['en', 'booking.riderComposition', { adults: 1, children: 1 }, '1 adult · 1 child'],
  ['zh-CN', 'booking.riderComposition', { adults: 1, children: 1 }, '1 位成人 · 1 位儿童'],
] as const)('in %s, %s with %j is "%s"', (locale, key, values, text) => {
  expect(textForCount(translateTo(locale), locale, key, values)).toBe(text);
});
