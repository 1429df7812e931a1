import type { CoachSearchItem } from '../coachTypes';
import { lessonPrice } from '../common/lessonPrice';
import type { PriceRange } from './priceRange';

/** A price range that can be selected with a single press. */
export interface PriceBucket extends PriceRange {
  id: string;
  /** The number of known prices in this range. */
  resultCount: number;
}

export const FALLBACK_PRICE_BUCKETS: readonly PriceBucket[] = [
  { id: 'fallback-budget', minPrice: '', maxPrice: '8000', resultCount: 0 },
  { id: 'fallback-standard', minPrice: '8000', maxPrice: '12000', resultCount: 0 },
  { id: 'fallback-premium', minPrice: '12000', maxPrice: '18000', resultCount: 0 },
  { id: 'fallback-luxury', minPrice: '18000', maxPrice: '', resultCount: 0 },
];

const STEP = 1000;

/** Divides the prices of the given coaches into four ranges; returns none if there are too few. */
export function buildDynamicPriceBuckets(
  coaches: readonly CoachSearchItem[],
  riders: number,
): PriceBucket[] {
  const prices = coaches
    .map((coach) => lessonPrice(coach, riders)?.amount)
    .filter((price) => price !== undefined);
  const lowest = Math.min(...prices);
  const highest = Math.max(...prices);
  if (prices.length < 2 || lowest === highest) return [];

  const low = Math.max(0, Math.floor(lowest / STEP) * STEP);
  const high = Math.ceil(highest / STEP) * STEP;
  const step = Math.max(STEP, Math.ceil((high - low) / 4 / STEP) * STEP);
  const [first, second, third] = [low + step, low + 2 * step, low + 3 * step];

  const bucket = (id: string, from?: number, to?: number): PriceBucket => ({
    id: `dynamic-${id}`,
    minPrice: from === undefined ? '' : `${from}`,
    maxPrice: to === undefined ? '' : `${to}`,
    resultCount: prices.filter((price) => price >= (from ?? 0) && price < (to ?? Infinity)).length,
  });
  return [
    bucket(`0-${first}`, undefined, first),
    bucket(`${first}-${second}`, first, second),
    bucket(`${second}-${third}`, second, third),
    bucket(`${third}-plus`, third),
  ];
}

/** Returns the range with the most coaches, the first in a tie, or undefined if all are empty. */
export function mostAvailable(buckets: readonly PriceBucket[]): PriceBucket | undefined {
  const [best] = [...buckets].sort((one, other) => other.resultCount - one.resultCount);
  return best?.resultCount ? best : undefined;
}
