import type { MessageKey } from '@/i18n/catalogs/messageCatalog';
import type { Locale } from '@/i18n/locales';
import type { LoadResult } from '@/runtime/RecordLoader';

import { mobileSearchCoaches } from '../api/coachSearchApi';
import type { CoachSearchItem } from '../coachTypes';
import { lessonPrice } from '../common/lessonPrice';

export interface Destination {
  /** The keyword that finds the destination's coaches, the same in every language. */
  name: string;
  regionKey: MessageKey;
  reasonKey: MessageKey;
  tagKey: MessageKey;
  /** A drawing of the place. */
  scene: number;
}

const FEATURED_DESTINATIONS: readonly Destination[] = [
  {
    name: 'Niseko',
    regionKey: 'navigation.search.destinationNisekoRegion',
    reasonKey: 'navigation.search.destinationNisekoReason',
    tagKey: 'navigation.search.destinationPowder',
    scene: require('../../../assets/scenes/niseko.webp'),
  },
  {
    name: 'Hakuba',
    regionKey: 'navigation.search.destinationHakubaRegion',
    reasonKey: 'navigation.search.destinationHakubaReason',
    tagKey: 'navigation.search.destinationFamily',
    scene: require('../../../assets/scenes/hakuba.webp'),
  },
  {
    name: 'Whistler',
    regionKey: 'navigation.search.destinationWhistlerRegion',
    reasonKey: 'navigation.search.destinationWhistlerReason',
    tagKey: 'navigation.search.destinationAllLevels',
    scene: require('../../../assets/scenes/whistler.webp'),
  },
  {
    name: 'Chamonix',
    regionKey: 'navigation.search.destinationChamonixRegion',
    reasonKey: 'navigation.search.destinationChamonixReason',
    tagKey: 'navigation.search.destinationAdvanced',
    scene: require('../../../assets/scenes/chamonix.webp'),
  },
];

/** The results of searching a destination. Empty when the search failed. */
export interface DestinationStats {
  count?: number;
  startingPriceJpy?: number | undefined;
}

/** The statistics by destination name. Destinations that are still being searched are missing. */
export type AllDestinationStats = Readonly<Partial<Record<string, DestinationStats>>>;

export function minStartingPrice(coaches: readonly CoachSearchItem[]): number | undefined {
  const prices = coaches
    .map((coach) => lessonPrice(coach, 1)?.amount)
    .filter((price) => price !== undefined);
  return prices.length > 0 ? Math.min(...prices) : undefined;
}

async function fetchStats(name: string, locale: Locale): Promise<DestinationStats> {
  const { items, total, error } = await mobileSearchCoaches({
    locale,
    q: name,
    sort: 'price_asc',
    includeTopCertification: false,
  });
  return error ? {} : { count: total, startingPriceJpy: minStartingPrice(items) };
}

/** On failure, the result still contains the statistics that were loaded. */
export async function fetchAllDestinationStats(
  locale: Locale,
): Promise<LoadResult<AllDestinationStats, AllDestinationStats>> {
  const found = await Promise.all(
    FEATURED_DESTINATIONS.map(async ({ name }) => [name, await fetchStats(name, locale)] as const),
  );
  const stats = Object.fromEntries(found);
  const isComplete = found.every(([, { count }]) => count !== undefined);
  return isComplete ? { ok: true, data: stats } : { ok: false, error: stats };
}

/** Sorts destinations by their number of coaches. Those without data keep their order. */
export function rankDestinations(stats: AllDestinationStats): Destination[] {
  const countOf = ({ name }: Destination) => stats[name]?.count ?? 0;
  return [...FEATURED_DESTINATIONS].sort((one, other) => countOf(other) - countOf(one));
}
