/*
 * Checks how prices are divided into ranges, which price of a coach counts, and which range is
 * offered as the fullest. Edges are whole thousands, and the counts come from the same prices that
 * set the edges.
 */
import { testCoach } from '@/testing/testCoach';

import { buildDynamicPriceBuckets, mostAvailable } from './priceBuckets';

const coachesAt = (...prices: number[]) =>
  prices.map((privatePriceJpy, place) => testCoach(`${place}`, { privatePriceJpy }));

/**
 * Joins the fields with spaces, so an open limit shows as two spaces in a row, or as one before
 * the maximum's place.
 */
const summary = (buckets: ReturnType<typeof buildDynamicPriceBuckets>) =>
  buckets.map(({ id, minPrice, maxPrice, resultCount }) =>
    [id, minPrice, maxPrice, resultCount].join(' '),
  );

test('divides the prices into four ranges; a price at an edge belongs to the upper range', () => {
  // The prices span 6000 to 25000; a quarter of that, 4750, is rounded up to steps of 5000.
  expect(summary(buildDynamicPriceBuckets(coachesAt(6000, 9000, 12_000, 25_000), 1))).toEqual([
    'dynamic-0-11000  11000 2',
    'dynamic-11000-16000 11000 16000 1',
    'dynamic-16000-21000 16000 21000 0',
    'dynamic-21000-plus 21000  1',
  ]);
  // Rounded outwards, the span is 7000 to 9000. A quarter is 500, but a step is at least 1000, so
  // the last ranges stay empty.
  expect(summary(buildDynamicPriceBuckets(coachesAt(7400, 7500, 8400), 1))).toEqual([
    'dynamic-0-8000  8000 2',
    'dynamic-8000-9000 8000 9000 1',
    'dynamic-9000-10000 9000 10000 0',
    'dynamic-10000-plus 10000  0',
  ]);
});

test('the number of riders decides which price is used', () => {
  const coaches = [
    testCoach('a', { privatePriceJpy: 20_000, groupPriceJpy: 5000 }),
    testCoach('b', { privatePriceJpy: 9000, groupPriceJpy: 0 }),
    testCoach('c', { privatePriceJpy: 1000, pricingPending: true }),
  ];
  // Coach a counts with 5000 and coach b, whose group price is 0, with the private 9000. Coach c
  // is pending and is left out.
  expect(summary(buildDynamicPriceBuckets(coaches, 2))[0]).toBe('dynamic-0-6000  6000 1');
  expect(summary(buildDynamicPriceBuckets(coaches, 1))[0]).toBe('dynamic-0-12000  12000 1');
});

test.each([[[]], [[9000]], [[9000, 9000]]])('returns no ranges for the prices %j', (prices) => {
  expect(buildDynamicPriceBuckets(coachesAt(...prices), 1)).toEqual([]);
});

test('returns the range with the most coaches, the first in a tie, and none if all are empty', () => {
  const buckets = [2, 5, 5, 0].map((resultCount, place) => ({
    id: `${place}`,
    minPrice: '',
    maxPrice: '',
    resultCount,
  }));
  expect(mostAvailable(buckets)?.id).toBe('1');
  // Only the range with no coaches is left here.
  expect(mostAvailable(buckets.slice(3))).toBeUndefined();
});
