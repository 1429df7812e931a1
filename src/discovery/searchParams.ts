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

import { searchError, type CoachSearchError } from './services/searchErrors';

/** What the search form offers; links may ask for more. */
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
export const DEFAULT_SEARCH_PAGE_SIZE = 10;

interface SearchScope {
  locale: Locale;
  /** Whether each coach comes with the highest certification; true unless it says otherwise. */
  includeTopCertification?: boolean | undefined;
  /** Where the page begins, as the page before it said. */
  cursor?: string | undefined;
}

/** A search as a screen or a link gives it: numbers may be texts, and any value may be wrong. */
export type CoachSearchInput = RawCoachSearch & Readonly<SearchScope>;

/** A search that is known to be valid. */
export interface CoachSearchParams extends ParameterizedCoachSearch, SearchScope {
  includeTopCertification: boolean;
}

const CURSOR = /^[A-Za-z0-9+/=\r\n]{1,2048}$/;

/** Throws an error whose message names the kind of fault. */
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

/** The same without throwing: an invalid search comes back as the default one, with the error. */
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
