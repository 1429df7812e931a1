import {
  COACH_SEARCH_SORTS,
  isInvalidParameterizedSearch,
  normalizeParameterizedCoachSearch,
  type CoachSearchLanguage,
  type CoachSearchSort,
  type CoachSearchSport,
  type ParameterizedCoachSearch,
  type RawCoachSearch,
} from '@/domain/coachSearch';
import type { Locale } from '@/i18n/locales';

import { searchError, type CoachSearchError } from './api/searchErrors';

/** The options in the search form. Links may use further values. */
export const SEARCH_SORTS = COACH_SEARCH_SORTS;
export const SEARCH_SPORT_TYPES = [
  'single_board',
  'double_board',
] as const satisfies readonly CoachSearchSport[];
export const SEARCH_LANGUAGE_CODES = [
  'zh-CN',
  'zh-TW',
  'en',
] as const satisfies readonly CoachSearchLanguage[];
export const SEARCH_RIDERS = [1, 2, 3, 4, 5, 6];

export const DEFAULT_SEARCH_SORT: CoachSearchSort = 'recommended';
const DEFAULT_SEARCH_PAGE_SIZE = 10;

interface SearchScope {
  locale: Locale;
  /** Whether to load the highest certification of each coach; true by default. */
  includeTopCertification?: boolean | undefined;
  /** The cursor of this page, as returned with the previous one. */
  cursor?: string | undefined;
}

/** A search from a screen or a link. Numbers may be strings, and any value may be invalid. */
export type CoachSearchInput = RawCoachSearch & Readonly<SearchScope>;

/** A search that has been validated. */
export interface CoachSearchParams extends ParameterizedCoachSearch, SearchScope {
  includeTopCertification: boolean;
}

const CURSOR = /^[A-Za-z0-9+/=\r\n]{1,2048}$/;

/** Throws an error whose message identifies the invalid value. */
export function normalizeCoachSearchParams(input: CoachSearchInput): CoachSearchParams {
  const cursor = input.cursor || undefined;
  if (cursor !== undefined && !CURSOR.test(cursor)) throw new Error('invalid_search_cursor');

  const search = normalizeParameterizedCoachSearch({
    ...input,
    pageSize: input.pageSize ?? DEFAULT_SEARCH_PAGE_SIZE,
  });
  return {
    locale: input.locale,
    ...search,
    includeTopCertification: input.includeTopCertification !== false,
    cursor,
  };
}

/**
 * Like `normalizeCoachSearchParams`, but returns the default search and the error if it is invalid.
 */
export function tryNormalizeCoachSearchParams(input: CoachSearchInput): {
  params: CoachSearchParams;
  error?: CoachSearchError;
} {
  try {
    return { params: normalizeCoachSearchParams(input) };
  } catch (error) {
    const code = isInvalidParameterizedSearch(error) ? 'invalid_search_query' : 'query_failed';
    const { locale } = input;
    return { params: normalizeCoachSearchParams({ locale }), error: searchError(code) };
  }
}
