/*
 * Checks the pure functions around the search form with tables of cases: form to search
 * parameters, parameters to a one-line label, and style codes to a short text. Each row runs as a
 * test of its own.
 */
import type { CoachSearchRouteParams } from '@/navigation/routes';
import { inEnglish } from '@/testing/testTexts';

import { EMPTY_FORM, searchFor, type SearchForm, searchLabel, stylesText } from './searchForm';

/**
 * Riders and styles come from EMPTY_FORM, so the styles stay undefined and, because a keyword is
 * set, no style is expected in the search.
 */
const NISEKO: SearchForm = {
  ...EMPTY_FORM,
  keyword: 'Niseko United',
  resortId: 'niseko',
  dateStart: '2026-01-05',
  dateEnd: '2026-01-09',
};

test.each<[string, SearchForm, CoachSearchRouteParams]>([
  [
    'an empty form searches for one rider and piste lessons',
    EMPTY_FORM,
    { riders: 1, teachingStyleCodes: ['piste_lessons'] },
  ],
  [
    'a keyword may name a coach who teaches something else',
    { ...EMPTY_FORM, keyword: 'Ben' },
    { q: 'Ben', riders: 1 },
  ],
  [
    'chosen styles apply to a keyword too',
    { ...EMPTY_FORM, keyword: 'Ben', teachingStyleCodes: ['piste_lessons'] },
    { q: 'Ben', riders: 1, teachingStyleCodes: ['piste_lessons'] },
  ],
  [
    'a completed form includes its resort and dates',
    NISEKO,
    {
      q: 'Niseko United',
      riders: 1,
      resortIds: ['niseko'],
      dateStart: '2026-01-05',
      dateEnd: '2026-01-09',
    },
  ],
])('%s', (_case, form, search) => {
  // toEqual ignores keys that are undefined, but an empty string or list left in the parameters
  // would still fail.
  expect(searchFor(form)).toEqual(search);
});

test.each<[CoachSearchRouteParams, string]>([
  [{ riders: 1 }, 'Any destination'],
  [{ dateStart: '2026-01-05', dateEnd: '2026-01-09' }, 'Any destination · Dates set'],
  [{ sportType: 'double_board', dateStart: '2026-01-05' }, 'Any destination · Ski'],
  [
    {
      q: 'Niseko',
      riders: 2,
      sportType: 'single_board',
      dateStart: '2026-01-05',
      dateEnd: '2026-01-09',
    },
    'Niseko · 2 riders · Snowboard',
  ],
])('%j is summarized as "%s"', (search, label) => {
  // At most three parts are shown: in the last row the destination, riders and sport fill them, so
  // the dates are dropped.
  expect(searchLabel(search, inEnglish, 'en')).toBe(label);
});

// Names follow the order of the options, not of the codes, and four codes give two names and "+2".
test.each([
  [[], 'All'],
  [['piste_lessons'], 'Piste lessons'],
  [['backcountry_guiding', 'carving'], 'Carving · Backcountry'],
  [['carving', 'ground_trick', 'piste_lessons', 'powder_freeride'], 'Piste lessons · Carving +2'],
])('the styles %j are shown as "%s"', (codes, text) => {
  expect(stylesText(codes, inEnglish)).toBe(text);
});
