/*
 * Remembers on the device which coaches were viewed last. It tells RecentEntries how to identify a
 * coach and how to rebuild one from stored data, and that class does the ordering, limiting and
 * saving.
 */
import { type CoachSearchSport, coachSportOf } from '@/domain/coachSearch';
import { countOf, numberOf, textOf } from '@/domain/fields';

import { RecentEntries } from './RecentEntries';

export interface RecentlyViewedCoach {
  coachId: string;
  name: string;
  avatarUrl: string;
  rating: number;
  privatePriceJpy?: number | undefined;
  sportType: CoachSearchSport;
  viewedAt: string;
}

const viewed = new RecentEntries<RecentlyViewedCoach>({
  name: 'alpinix.search.recentlyViewed',
  idOf: ({ coachId }) => coachId,
  readEntry(stored) {
    const { coachId, name } = stored;
    // An entry is useless without an id and a name, so it is dropped; other damaged fields get a
    // fallback.
    if (typeof coachId !== 'string' || typeof name !== 'string') return undefined;
    return {
      coachId,
      name,
      avatarUrl: typeof stored.avatarUrl === 'string' ? stored.avatarUrl : '',
      rating: countOf(stored.rating),
      privatePriceJpy: numberOf(stored.privatePriceJpy),
      sportType: coachSportOf(stored.sportType),
      viewedAt: textOf(stored.viewedAt),
    };
  },
});

export const getRecentlyViewedCoaches = viewed.get;
export const removeRecentlyViewedCoach = viewed.remove;
export const clearRecentlyViewedCoaches = viewed.clear;

export function addRecentlyViewedCoach(
  coach: Omit<RecentlyViewedCoach, 'viewedAt'>,
): Promise<RecentlyViewedCoach[]> {
  // The position in the list comes from adding at the front, not from this time.
  return viewed.add({ ...coach, viewedAt: new Date().toISOString() });
}
