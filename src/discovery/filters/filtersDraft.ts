/*
 * Defines the draft that the filter controls edit, and converts it from and to route parameters.
 * Reading fills in defaults, so controls get plain texts and lists; writing turns empty prices
 * back into undefined. Both directions drop the name of another language unless the code "other"
 * is selected. The remaining functions tell whether a draft differs from the defaults, and toggle
 * a language.
 */
import type { CoachSearchSort } from '@/domain/coachSearch';
import type { CoachSearchRouteParams } from '@/navigation/routes';

import { DEFAULT_TEACHING_STYLES, toggled } from '../common/teachingStyles';
import { DEFAULT_SEARCH_SORT } from '../searchParams';
import type { PriceRange } from './priceRange';

/** All filters of a search while they are being edited. Unset texts are empty. */
export interface FiltersDraft extends PriceRange {
  q: string;
  sportType?: CoachSearchRouteParams['sportType'];
  dateStart: string;
  dateEnd: string;
  riders: number;
  resortIds: string[];
  languageCodes: string[];
  /** The name of another language; only applies together with the code "other". */
  languageOtherQuery: string;
  teachingStyleCodes: string[];
  coachLevel?: CoachSearchRouteParams['coachLevel'];
  sort: CoachSearchSort;
}

/**
 * Compares with undefined because 0 is a price too and must become "0".
 */
const priceText = (price: number | undefined) => (price === undefined ? '' : `${price}`);

export function filtersDraftFromParams(params: CoachSearchRouteParams): FiltersDraft {
  const { languageCodes = [] } = params;
  // The parameter q wins over query even when it is empty: an empty q with the query "Niseko"
  // gives an empty keyword.
  return {
    q: params.q ?? params.query ?? '',
    sportType: params.sportType,
    dateStart: params.dateStart ?? '',
    dateEnd: params.dateEnd ?? '',
    riders: params.riders ?? 1,
    minPrice: priceText(params.minPrice),
    maxPrice: priceText(params.maxPrice),
    resortIds: params.resortIds ?? [],
    languageCodes,
    languageOtherQuery: languageCodes.includes('other') ? (params.languageOtherQuery ?? '') : '',
    teachingStyleCodes: params.teachingStyleCodes ?? [],
    coachLevel: params.coachLevel,
    sort: params.sort ?? DEFAULT_SEARCH_SORT,
  };
}

/**
 * A function, so that callers do not share one draft and its lists.
 */
export const emptyFiltersDraft = () => filtersDraftFromParams({});

/** Includes every parameter, with undefined for those to remove, because navigation merges them. */
export function filtersDraftToParams(draft: FiltersDraft): CoachSearchRouteParams {
  const { minPrice, maxPrice, languageCodes, languageOtherQuery } = draft;
  // Prices are tested as texts: "0" is truthy and becomes 0, while an empty text becomes
  // undefined.
  return {
    ...draft,
    query: undefined,
    minPrice: minPrice ? Number(minPrice) : undefined,
    maxPrice: maxPrice ? Number(maxPrice) : undefined,
    languageOtherQuery: languageCodes.includes('other') ? languageOtherQuery : '',
  };
}

/** Whether the draft contains any filter beyond the defaults. */
export function hasFilters(draft: FiltersDraft): boolean {
  // One rider is the default and does not count, nor do styles that are all among the defaults.
  // The other language's name needs no check, as it applies only with a language code.
  return Boolean(
    draft.q ||
    draft.sportType ||
    draft.dateStart ||
    draft.dateEnd ||
    draft.riders > 1 ||
    draft.minPrice ||
    draft.maxPrice ||
    draft.resortIds.length > 0 ||
    draft.languageCodes.length > 0 ||
    draft.coachLevel ||
    draft.sort !== DEFAULT_SEARCH_SORT ||
    hasSpecialStyle(draft),
  );
}

export function hasSpecialStyle({
  teachingStyleCodes,
}: Pick<FiltersDraft, 'teachingStyleCodes'>): boolean {
  // An empty list has no special style.
  return teachingStyleCodes.some((code) => !DEFAULT_TEACHING_STYLES.includes(code));
}

type Languages = Pick<FiltersDraft, 'languageCodes' | 'languageOtherQuery'>;

/** Removing the code "other" also clears the name of the other language. */
export function withLanguageToggled(
  { languageCodes, languageOtherQuery }: Languages,
  code: string,
): Languages {
  const codes = toggled(languageCodes, code);
  // True only when this very toggle removed "other"; toggling "en" leaves the name alone.
  const isOtherGone = code === 'other' && !codes.includes(code);
  return { languageCodes: codes, languageOtherQuery: isOtherGone ? '' : languageOtherQuery };
}
