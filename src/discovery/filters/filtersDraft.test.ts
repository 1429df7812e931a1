/*
 * Checks the conversion between route parameters and the editable draft, and the rules that hold
 * on the draft itself. The cases cover a round trip, clearing, the name of another language, and
 * what counts as a filter.
 */
import type { CoachSearchRouteParams } from '@/navigation/routes';

import {
  emptyFiltersDraft,
  type FiltersDraft,
  filtersDraftFromParams,
  filtersDraftToParams,
  hasFilters,
  withLanguageToggled,
} from './filtersDraft';

test('a search stays the same when converted to filters and back, with one name for its keyword', () => {
  // The minimum price of 0 matters here: it becomes the text "0", which is truthy, and so returns
  // as 0 instead of being dropped as no limit.
  const search: CoachSearchRouteParams = {
    query: 'Niseko',
    sportType: 'single_board',
    dateStart: '2026-01-05',
    dateEnd: '2026-01-09',
    riders: 3,
    resortIds: ['niseko'],
    minPrice: 0,
    maxPrice: 12_000,
    languageCodes: ['en', 'other'],
    languageOtherQuery: 'Cantonese',
    teachingStyleCodes: ['carving'],
    coachLevel: 'level_2',
    sort: 'price_asc',
  };
  const written = filtersDraftToParams(filtersDraftFromParams(search));
  // This comparison treats an undefined key like a missing one, so the presence of the key needs
  // its own check.
  expect(written).toEqual({ ...search, query: undefined, q: 'Niseko' });
  // Navigation merges parameters, so removing one requires an explicit undefined.
  expect('query' in written).toBe(true);
});

test('clearing includes every parameter, so that nothing of the old search remains', () => {
  const cleared = filtersDraftToParams(emptyFiltersDraft());
  expect(Object.keys(cleared)).toHaveLength(14);
  // Going through JSON drops undefined values: of the 14 keys, query, sportType, both prices and
  // coachLevel disappear, which leaves these nine.
  expect(JSON.parse(JSON.stringify(cleared))).toEqual({
    q: '',
    dateStart: '',
    dateEnd: '',
    riders: 1,
    resortIds: [],
    languageCodes: [],
    languageOtherQuery: '',
    teachingStyleCodes: [],
    sort: 'recommended',
  });
});

test('applies the name of another language only while "other" is selected', () => {
  const draft = filtersDraftFromParams({
    languageCodes: ['en', 'other'],
    languageOtherQuery: 'Cantonese',
  });
  const withoutEnglish = { ...draft, ...withLanguageToggled(draft, 'en') };
  expect(withoutEnglish).toMatchObject({
    languageCodes: ['other'],
    languageOtherQuery: 'Cantonese',
  });
  // Now "other" itself is removed, and its name goes with it.
  expect(withLanguageToggled(withoutEnglish, 'other')).toEqual({
    languageCodes: [],
    languageOtherQuery: '',
  });
  // A name without the code is ignored on reading as well.
  expect(filtersDraftFromParams({ languageOtherQuery: 'Cantonese' }).languageOtherQuery).toBe('');
});

test.each<[boolean, Partial<FiltersDraft>]>([
  [false, {}],
  [true, { q: 'Niseko' }],
  [true, { riders: 2 }],
  [true, { dateEnd: '2026-01-09' }],
  [true, { maxPrice: '8000' }],
  [true, { resortIds: ['niseko'] }],
  [true, { teachingStyleCodes: ['piste_lessons', 'carving'] }],
  [true, { sort: 'rating_desc' }],
])('%s: whether %j contains a filter', (expected, changes) => {
  // The changes are laid over an empty draft, so a row shows the effect of its own fields alone.
  expect(hasFilters({ ...emptyFiltersDraft(), ...changes })).toBe(expected);
});
