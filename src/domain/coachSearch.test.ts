/*
 * Checks which raw searches are accepted, what they are normalized to, and that the others fail
 * with one common message. Many rows come in pairs on either side of a limit, so a changed limit
 * should fail in one of the two tables.
 */
import {
  isInvalidParameterizedSearch,
  normalizeParameterizedCoachSearch as normalize,
  normalizeParameterizedSuggestionQuery,
  type RawCoachSearch,
} from './coachSearch';

const RESORT = '0f8fad5b-d9cb-469f-a165-70867728950e';

test('an empty search requests the first page of all coaches', () => {
  // `toEqual` ignores properties that are undefined, so filters that are not set need not be
  // listed.
  expect(normalize({})).toEqual({
    languageCodes: [],
    teachingStyleCodes: [],
    sort: 'recommended',
    page: 1,
    pageSize: 20,
    riders: 1,
    resortIds: [],
  });
});

/**
 * Each row has a description, the input and the expected fields. From 2026-01-01 to 2027-01-02 is
 * 366 days, the longest range accepted; one day more is rejected below. The 80 emoji have a
 * `length` of 160, so the limit counts characters and not UTF-16 units.
 */
const ACCEPTED: [string, RawCoachSearch, RawCoachSearch][] = [
  ['numbers as texts', { minPrice: '5000', riders: ' 2 ' }, { minPrice: 5000, riders: 2 }],
  ['a price of spaces as 0', { minPrice: ' ', maxPrice: '' }, { minPrice: 0, maxPrice: undefined }],
  ['equal prices', { minPrice: 7, maxPrice: 7 }, { minPrice: 7, maxPrice: 7 }],
  [
    'a leap day with spaces around it',
    { dateStart: ' 2028-02-29', dateEnd: '2028-02-29 ' },
    { dateStart: '2028-02-29', dateEnd: '2028-02-29' },
  ],
  [
    'an end 366 days after the start',
    { dateStart: '2026-01-01', dateEnd: '2027-01-02' },
    { dateEnd: '2027-01-02' },
  ],
  ['80 characters outside the basic plane', { q: '🏂'.repeat(80) }, { q: '🏂'.repeat(80) }],
  ['a text of spaces as missing', { q: '  ' }, { q: undefined }],
  ['an empty sort as the default', { sort: '' }, { sort: 'recommended' }],
  ['each language once', { languageCodes: [' en ', 'en', 'ja'] }, { languageCodes: ['en', 'ja'] }],
  [
    'each resort once, in lower case',
    { resortIds: [RESORT.toUpperCase(), RESORT] },
    { resortIds: [RESORT] },
  ],
];

test.each(ACCEPTED)('accepts %s', (_what, raw, expected) => {
  // Only the fields named in the row are compared; the defaults are covered by the test above.
  expect(normalize(raw)).toMatchObject(expected);
});

/**
 * The 51 equal languages would be one after removing duplicates, so the limit applies to the list
 * as given. 2026 is no leap year, which makes its 29 February invalid.
 */
const REJECTED: RawCoachSearch[] = [
  { minPrice: 5000.5 },
  { minPrice: -1 },
  { maxPrice: 1_000_000_001 },
  { maxPrice: 'cheap' },
  { minPrice: 8, maxPrice: 7 },
  { dateStart: '2026-02-28' },
  { dateStart: '2026-02-28', dateEnd: '2026-02-29' },
  { dateStart: '2026-02-02', dateEnd: '2026-02-01' },
  { dateStart: '2026-01-01', dateEnd: '2027-01-03' },
  { dateStart: '0099-12-31', dateEnd: '0099-12-31' },
  { q: 'x'.repeat(81) },
  { q: 'two\nlines' },
  { languageOtherQuery: 'x'.repeat(61) },
  { sportType: 'Both' },
  { languageCodes: Array(51).fill('en') },
  { languageCodes: [1] },
  { teachingStyleCodes: [''] },
  { resortIds: RESORT },
  { resortIds: ['niseko'] },
  { page: 0 },
  { pageSize: 51 },
];

test.each(REJECTED)('rejects %j', (raw) => {
  expect(() => normalize(raw)).toThrow('invalid_search_query');
});

test('a suggestion query follows the rules of the search text', () => {
  expect(normalizeParameterizedSuggestionQuery(' Hakuba ')).toBe('Hakuba');
  // A null query counts as missing and is not an error.
  expect(normalizeParameterizedSuggestionQuery(null)).toBeUndefined();
  expect(() => normalizeParameterizedSuggestionQuery('x'.repeat(81))).toThrow(
    'invalid_search_query',
  );
});

test('only the error with the right message counts as a rejection', () => {
  expect(isInvalidParameterizedSearch(new Error('invalid_search_query'))).toBe(true);
  // A bare string with the right text is not enough; it has to be an error object.
  expect(isInvalidParameterizedSearch('invalid_search_query')).toBe(false);
  expect(isInvalidParameterizedSearch(new Error('network_offline'))).toBe(false);
});
