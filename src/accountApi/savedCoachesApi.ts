import { coachSportOf, type CoachSearchSport } from '@/domain/coachSearch';
import { countOf, type Fields, numberOf, textOf, textOrNull } from '@/domain/fields';

import { callAccountApi, fetchAccountPage } from './callAccountApi';

export interface WishlistCoachItem {
  coachId: string;
  publicName: string;
  avatarUrl: string | null;
  sportType: CoachSearchSport;
  coachLevel: string | null;
  privatePriceJpy: number | null;
  avgRating: number;
  ratingCount: number;
  /** The name of the resort where the coach mostly teaches. */
  primaryResort: string | null;
}

const PATH = '/api/mobile/wishlist/items';
const CHANGES = { changes: 'savedCoaches' } as const;

const readItem = (item: Fields): WishlistCoachItem => ({
  coachId: textOf(item.coachId),
  publicName: textOf(item.publicName),
  avatarUrl: textOrNull(item.avatarUrl),
  sportType: coachSportOf(item.sportType),
  coachLevel: textOrNull(item.coachLevel),
  privatePriceJpy: numberOf(item.privatePriceJpy) ?? null,
  avgRating: countOf(item.avgRating),
  ratingCount: countOf(item.ratingCount),
  primaryResort: textOrNull(item.primaryResort),
});

export function fetchSavedCoaches(locale: string, cursor?: string | null) {
  const path = `${PATH}?limit=20&locale=${encodeURIComponent(locale)}`;
  return fetchAccountPage(readItem, path, cursor);
}

/** Adds a coach to the user's saved coaches or removes them. */
export function updateSavedCoach(coachId: string, saved: boolean, locale: string) {
  const query = `coachId=${encodeURIComponent(coachId)}&locale=${encodeURIComponent(locale)}`;
  return saved
    ? callAccountApi(PATH, { ...CHANGES, method: 'POST', body: { coachId, locale } })
    : callAccountApi(`${PATH}?${query}`, { ...CHANGES, method: 'DELETE' });
}
