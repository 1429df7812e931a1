/*
 * Keeps the recently viewed coaches on the device in a recentList, identified by coach id. Adding
 * a coach stamps the current time on the entry and hands it to the list.
 */
import type { CoachSearchSport } from '@/domain/coachSearch';
import { fieldsOf } from '@/domain/fields';

import { recentList } from './recentList';

export interface RecentlyViewedCoach {
  coachId: string;
  name: string;
  avatarUrl: string;
  rating: number;
  privatePriceJpy?: number | undefined;
  sportType: CoachSearchSport;
  viewedAt: string;
}

const viewed = recentList<RecentlyViewedCoach>({
  key: 'alpinix.search.recentlyViewed',
  idOf: ({ coachId }) => coachId,
  isEntry: (value): value is RecentlyViewedCoach => {
    const { coachId, name, rating } = fieldsOf(value);
    // Checks the id, name and rating; a record in which one of them has another type is not an
    // entry.
    return typeof coachId === 'string' && typeof name === 'string' && typeof rating === 'number';
  },
});

export const getRecentlyViewedCoaches = viewed.get;
export const removeRecentlyViewedCoach = viewed.remove;
export const clearRecentlyViewedCoaches = viewed.clear;

export function addRecentlyViewedCoach(
  coach: Omit<RecentlyViewedCoach, 'viewedAt'>,
): Promise<RecentlyViewedCoach[]> {
  return viewed.add({ ...coach, viewedAt: new Date().toISOString() });
}
