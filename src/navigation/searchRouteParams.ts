import { COACH_SEARCH_LEVELS, COACH_SEARCH_SORTS } from '@/domain/coachSearch';
import { fieldsOf, oneOf } from '@/domain/fields';

import type { CoachSearchRouteParams } from './routes';

const SPORTS = ['single_board', 'double_board'] as const;

const readSport = (value: unknown) => oneOf(SPORTS, value);
const readLevel = (value: unknown) => oneOf(COACH_SEARCH_LEVELS, value);
const readSort = (value: unknown) => oneOf(COACH_SEARCH_SORTS, value);

function parseNumber(text: string): number | undefined {
  const value = Number(text);
  return Number.isFinite(value) ? value : undefined;
}

function parseList(text: string): string[] {
  return text
    .split(',')
    .map((entry) => entry.trim())
    .filter(Boolean);
}

/** Parses the values of a search link; all others stay strings. */
export const parseSearchLink = {
  sportType: readSport,
  riders: parseNumber,
  resortIds: parseList,
  minPrice: parseNumber,
  maxPrice: parseNumber,
  languageCodes: parseList,
  teachingStyleCodes: parseList,
  coachLevel: readLevel,
  sort: readSort,
} satisfies {
  [Key in keyof CoachSearchRouteParams]: (text: string) => CoachSearchRouteParams[Key];
};

const joinList = (entries: string[] | undefined) => (entries ?? []).join(',');

export const stringifySearchLink = {
  resortIds: joinList,
  languageCodes: joinList,
  teachingStyleCodes: joinList,
};

function numberWithin(value: unknown, min: number, max: number): number | undefined {
  return typeof value === 'number' && value >= min && value <= max ? value : undefined;
}

/** Accepts a list only if each entry is a short code. */
function codes(value: unknown, maxEntries: number, maxCharacters: number): string[] | undefined {
  if (!Array.isArray(value) || value.length === 0 || value.length > maxEntries) return undefined;
  const isCode = (entry: unknown): entry is string =>
    typeof entry === 'string' && entry.length <= maxCharacters && /^[\w-]+$/.test(entry);
  return value.every(isCode) ? [...new Set(value)] : undefined;
}

/** Whether a search has a keyword or dates, which must not be stored with the last page. */
export function hasUnstorableParts(params: unknown): boolean {
  const { q, query, dateStart, dateEnd } = fieldsOf(params);
  return [q, query, dateStart, dateEnd].some(Boolean);
}

/**
 * Selects the parts of a search that may be stored on the device: its filters, but no text that the
 * user typed and no dates. The order of the fields is that of the stored record.
 */
export function selectStorableSearch(params: unknown): CoachSearchRouteParams | undefined {
  const search = fieldsOf(Array.isArray(params) ? undefined : params);
  const storable = {
    sportType: readSport(search.sportType),
    riders: Number.isInteger(search.riders) ? numberWithin(search.riders, 1, 20) : undefined,
    minPrice: numberWithin(search.minPrice, 0, 1_000_000),
    maxPrice: numberWithin(search.maxPrice, 0, 1_000_000),
    coachLevel: readLevel(search.coachLevel),
    sort: readSort(search.sort),
    resortIds: codes(search.resortIds, 20, 80),
    languageCodes: codes(search.languageCodes, 12, 20),
    teachingStyleCodes: codes(search.teachingStyleCodes, 12, 40),
  };
  return Object.values(storable).some((value) => value !== undefined) ? storable : undefined;
}
