/*
 * Keeps the latest searches on the device so that they can be run again. RecentEntries stores
 * them, while the code here decides when two searches are the same and cleans each one when it is
 * read. Because reading depends on today's date, an entry can change between two reads without
 * being written.
 */
import { type Fields, fieldsOf, textOf } from '@/domain/fields';
import type { CoachSearchRouteParams } from '@/navigation/routes';
import { selectStorableSearch } from '@/navigation/searchRouteParams';

import { remainingRange } from '../common/dateRange';
import { RecentEntries } from './RecentEntries';

export interface SearchHistoryEntry {
  id: string;
  /** A one-line summary, in the language in which the search was made. */
  label: string;
  params: CoachSearchRouteParams;
  createdAt: string;
}

const history = new RecentEntries<SearchHistoryEntry>({
  name: 'alpinix.search.history',
  idOf: ({ id }) => id,
  readEntry({ id, label, params, createdAt }) {
    const hasParams = typeof params === 'object' && params !== null;
    if (typeof id !== 'string' || typeof label !== 'string' || !hasParams) return undefined;
    const search = readSearch(fieldsOf(params));
    // The id is computed again from the cleaned search, because losing its dates can make a search
    // equal to another; the stored id is just checked to be a string.
    return { id: identityOf(search), label, params: search, createdAt: textOf(createdAt) };
  },
});

/** Reads a search and removes dates that have passed. */
function readSearch(stored: Fields): CoachSearchRouteParams {
  const days = { start: textOf(stored.dateStart), end: textOf(stored.dateEnd) };
  const { start, end } = remainingRange(days, new Date());
  // These keys follow the spread so that they override its values, and empty text becomes
  // undefined.
  return {
    ...selectStorableSearch(stored),
    q: textOf(stored.q) || undefined,
    dateStart: start || undefined,
    dateEnd: end || undefined,
  };
}

/** Searches that differ only in price, language, level or sort order count as the same search. */
function identityOf(params: CoachSearchRouteParams): string {
  // Defaults make a missing value equal to its plain form, such as no riders and 1 rider.
  return JSON.stringify({
    q: params.q ?? '',
    resortIds: params.resortIds ?? [],
    dateStart: params.dateStart ?? '',
    dateEnd: params.dateEnd ?? '',
    riders: params.riders ?? 1,
    sportType: params.sportType ?? '',
    teachingStyleCodes: params.teachingStyleCodes ?? [],
  });
}

export const getSearchHistory = history.get;
export const removeSearchHistory = history.remove;
export const clearSearchHistory = history.clear;

export function addSearchHistory(
  label: string,
  params: CoachSearchRouteParams,
): Promise<SearchHistoryEntry[]> {
  const createdAt = new Date().toISOString();
  return history.add({ id: identityOf(params), label, params, createdAt });
}
