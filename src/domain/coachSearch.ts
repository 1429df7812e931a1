/*
 * Turns an unchecked coach search from a form or a route into one with fixed types, ranges and
 * defaults, or throws. Small helpers each check one kind of value, and
 * `normalizeParameterizedCoachSearch` applies them field by field and then compares the fields
 * that belong together. The helpers share `reject`, whose error message is the mark by which a
 * caller can tell a bad search from another failure. The choice lists serve twice, as the values
 * accepted at run time and as the source of the types.
 */
import { DAY_MS } from './durations';
import { oneOf } from './fields';

export const COACH_SEARCH_SORTS = [
  'recommended',
  'price_asc',
  'price_desc',
  'rating_desc',
] as const;
export const COACH_SEARCH_SPORTS = ['single_board', 'double_board', 'both'] as const;
export const COACH_SEARCH_LEVELS = ['level_1', 'level_2', 'level_3'] as const;
export const COACH_SEARCH_LANGUAGES = ['zh-CN', 'zh-TW', 'en', 'ja', 'other'] as const;
export const COACH_SEARCH_STYLES = [
  'piste_lessons',
  'carving',
  'ground_trick',
  'park_freestyle',
  'powder_freeride',
  'backcountry_guiding',
] as const;

/**
 * The types are read off the arrays, so a value added to an array is accepted by the validation
 * and by the compiler at once.
 */
export type CoachSearchSort = (typeof COACH_SEARCH_SORTS)[number];
export type CoachSearchSport = (typeof COACH_SEARCH_SPORTS)[number];
export type CoachSearchLevel = (typeof COACH_SEARCH_LEVELS)[number];
export type CoachSearchLanguage = (typeof COACH_SEARCH_LANGUAGES)[number];
export type CoachSearchStyle = (typeof COACH_SEARCH_STYLES)[number];

/** Returns the sport that a coach teaches, or both if the record does not say. */
export function coachSportOf(value: unknown): CoachSearchSport {
  // A text outside the list also becomes 'both' here, whereas the same text as the `sportType` of
  // a search is rejected.
  return oneOf(COACH_SEARCH_SPORTS, value) ?? 'both';
}

/** A validated coach search. */
export interface ParameterizedCoachSearch {
  /**
   * Trimmed and at most 80 characters long; undefined instead of an empty text.
   */
  q: string | undefined;
  /** A teaching language that the user typed. */
  languageOtherQuery: string | undefined;
  sportType: CoachSearchSport | undefined;
  coachLevel: CoachSearchLevel | undefined;
  /**
   * Without duplicates, and empty if the search names no language.
   */
  languageCodes: CoachSearchLanguage[];
  teachingStyleCodes: CoachSearchStyle[];
  sort: CoachSearchSort;
  /**
   * Counted from 1, which is also the default.
   */
  page: number;
  pageSize: number;
  /** The number of people in the lesson. */
  riders: number;
  /**
   * UUIDs in lower case, without duplicates.
   */
  resortIds: string[];
  /** Calendar dates, YYYY-MM-DD: either both or neither. */
  dateStart: string | undefined;
  /**
   * Not before `dateStart` and at most 366 days after it; both may be the same day.
   */
  dateEnd: string | undefined;
  /** Prices in yen. */
  minPrice: number | undefined;
  /**
   * Not below `minPrice` if both are given.
   */
  maxPrice: number | undefined;
}

/**
 * An unvalidated search from a form or a route: values may be missing, and numbers may be texts.
 */
export type RawCoachSearch = Readonly<Partial<Record<keyof ParameterizedCoachSearch, unknown>>>;

/**
 * Thrown as the message and compared by `isInvalidParameterizedSearch`, so both must keep using
 * this constant.
 */
const REJECTION = 'invalid_search_query';
const MAX_TEXT = 80;
const MAX_ENTRIES = 50;
const MAX_PRICE = 1_000_000_000;
const MAX_DAYS = 366;
const UUID = /^[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}$/i;

/**
 * The return type `never` lets the compiler narrow types after a check and lets the call stand
 * where a value is expected, as after `??`.
 */
function reject(): never {
  throw new Error(REJECTION);
}

export function isInvalidParameterizedSearch(error: unknown): boolean {
  return error instanceof Error && error.message === REJECTION;
}

function optionalText(value: unknown, maxCharacters: number): string | undefined {
  // Trimming comes first, so a line break at the end of a pasted text is dropped, while one in the
  // middle is rejected below.
  const text = String(value ?? '').trim();
  // Spreading the text counts code points, so an emoji stored as two UTF-16 units counts as one
  // character.
  if (/[\u0000-\u001f\u007f]/.test(text) || [...text].length > maxCharacters) reject();
  return text || undefined;
}

function optionalInteger(value: unknown, min: number, max: number): number | undefined {
  // An empty form field means "not given". Without this check `Number('')` and `Number(null)`
  // would turn it into 0.
  if (value === undefined || value === null || value === '') return undefined;
  const number = Number(value);
  // `Number.isInteger` is also false for NaN, so 'abc' is rejected like '1.5', while '12' passes
  // as 12. Both limits are allowed values.
  if (!Number.isInteger(number) || number < min || number > max) reject();
  return number;
}

function optionalDate(value: unknown): string | undefined {
  const text = optionalText(value, 10);
  if (text === undefined) return undefined;
  // A text with only a date is parsed as midnight in UTC, so converting it back with `toISOString`
  // yields the same day on every device. The NaN check must come before that conversion, which
  // throws its own RangeError for an invalid date.
  const time = /^\d{4}-\d\d-\d\d$/.test(text) ? Date.parse(text) : NaN;
  // Dates that do not exist are parsed as another date or as NaN.
  if (Number.isNaN(time) || !new Date(time).toISOString().startsWith(text)) reject();
  // `dateKeyTime` passes the year to `Date.UTC`, which reads 0 to 99 as 1900 to 1999, so
  // '0099-01-01' could not be used as a date key. Years have four digits, so comparing texts is
  // enough.
  if (text < '0100') reject();
  return text;
}

/**
 * The match is exact: case and surrounding spaces count.
 */
function choiceOf<Choice extends string>(value: unknown, choices: readonly Choice[]): Choice {
  return oneOf(choices, value) ?? reject();
}

function optionalChoice<Choice extends string>(value: unknown, choices: readonly Choice[]) {
  const isMissing = value === undefined || value === null || value === '';
  return isMissing ? undefined : choiceOf(value, choices);
}

/**
 * A single text is rejected and not treated as a list of one. One bad entry rejects the whole
 * list.
 */
function listOf<Entry>(value: unknown, entryOf: (text: string) => Entry): Entry[] {
  if (value === undefined || value === null) return [];
  // The limit applies before duplicates are removed, so 51 equal entries are rejected.
  if (!Array.isArray(value) || value.length > MAX_ENTRIES) reject();
  const entries = value.map((entry: unknown) =>
    typeof entry === 'string' ? entryOf(entry.trim()) : reject(),
  );
  // Duplicates are removed after conversion, so one resort ID typed in upper and in lower case
  // remains once, at its first position.
  return [...new Set(entries)];
}

/** Validates a search, or throws an error that `isInvalidParameterizedSearch` recognises. */
export function normalizeParameterizedCoachSearch(raw: RawCoachSearch): ParameterizedCoachSearch {
  const minPrice = optionalInteger(raw.minPrice, 0, MAX_PRICE);
  const maxPrice = optionalInteger(raw.maxPrice, 0, MAX_PRICE);
  // Equal prices pass, and a single limit is not compared with anything.
  if (minPrice !== undefined && maxPrice !== undefined && minPrice > maxPrice) reject();

  const dateStart = optionalDate(raw.dateStart);
  const dateEnd = optionalDate(raw.dateEnd);
  // Rejects a search with only one of the two dates, so the check below sees either both or
  // neither.
  if ((dateStart === undefined) !== (dateEnd === undefined)) reject();
  if (dateStart !== undefined && dateEnd !== undefined) {
    // Both times are midnight in UTC, so the quotient is a whole number without daylight saving
    // shifts: from 2027-01-10 to 2027-01-12 it is 172,800,000 / 86,400,000 = 2. The same day gives
    // 0 and passes; an end before the start gives a negative number.
    const days = (Date.parse(dateEnd) - Date.parse(dateStart)) / DAY_MS;
    if (days < 0 || days > MAX_DAYS) reject();
  }

  // Defaults apply only to missing values. A `pageSize` of '' becomes 20, but 0 or 51 is rejected
  // and not moved into the range.
  return {
    q: optionalText(raw.q, MAX_TEXT),
    languageOtherQuery: optionalText(raw.languageOtherQuery, 60),
    sportType: optionalChoice(raw.sportType, COACH_SEARCH_SPORTS),
    coachLevel: optionalChoice(raw.coachLevel, COACH_SEARCH_LEVELS),
    languageCodes: listOf(raw.languageCodes, (text) => choiceOf(text, COACH_SEARCH_LANGUAGES)),
    teachingStyleCodes: listOf(raw.teachingStyleCodes, (text) =>
      choiceOf(text, COACH_SEARCH_STYLES),
    ),
    sort: optionalChoice(raw.sort, COACH_SEARCH_SORTS) ?? 'recommended',
    page: optionalInteger(raw.page, 1, 1_000_000) ?? 1,
    pageSize: optionalInteger(raw.pageSize, 1, 50) ?? 20,
    riders: optionalInteger(raw.riders, 1, 50) ?? 1,
    resortIds: listOf(raw.resortIds, (text) => (UUID.test(text) ? text.toLowerCase() : reject())),
    dateStart,
    dateEnd,
    minPrice,
    maxPrice,
  };
}

/** Validates the text for search suggestions, with the same rules and errors as a search. */
export function normalizeParameterizedSuggestionQuery(value: unknown): string | undefined {
  // An empty or missing value gives undefined and no error.
  return optionalText(value, MAX_TEXT);
}
