/*
 * Keeps the user's recent searches in a list whose entries are identified by what was searched
 * for. Adding a search derives its id from its parameters, so a repeated search has the id of the
 * earlier entry even if its label differs.
 */
import { fieldsOf } from '@/domain/fields';
import type { CoachSearchRouteParams } from '@/navigation/routes';

import { recentList } from './recentList';

export interface SearchHistoryEntry {
  id: string;
  /** The search in one line, as its searcher saw it. */
  label: string;
  params: CoachSearchRouteParams;
  createdAt: string;
}

const history = recentList<SearchHistoryEntry>({
  key: 'alpinix.search.history',
  idOf: ({ id }) => id,
  // The check for null is needed because `typeof null` is 'object', too.
  isEntry: (value): value is SearchHistoryEntry => {
    const { id, label, params } = fieldsOf(value);
    const hasParams = typeof params === 'object' && params !== null;
    return typeof id === 'string' && typeof label === 'string' && hasParams;
  },
});

/** Searches that differ only in price, language, level or order count as the same one. */
function identityOf(params: CoachSearchRouteParams): string {
  // Defaults make a missing value equal to the default one: {} and { riders: 1 } give the same id.
  // Arrays are compared in order, so the same resorts in another order give another id.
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
