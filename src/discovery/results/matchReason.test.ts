/*
 * Checks which reason coachMatchReason picks and how it is worded. A row gives the expected text,
 * the search input and, optionally, fields that override the shared coach. The rows walk down the
 * order of priority: earlier reasons are switched off through the search or the coach, until none
 * is left and the result is undefined.
 */
import { testCoach } from '@/testing/testCoach';
import { inEnglish } from '@/testing/testTexts';

import type { CoachSearchItem } from '../coachTypes';
import { type CoachSearchInput, normalizeCoachSearchParams } from '../searchParams';
import { coachMatchReason } from './matchReason';

const CERTIFICATION = {
  displayKey: 'cert-display-1',
  org: 'CSIA',
  level: 'Level 2',
  country: 'Canada',
  flag: '🇨🇦',
  levelKey: 'level_2',
  sport: 'ski',
  matched: true,
} as const;

/** This coach matches every reason, so the test shows which one comes first. */
const COACH: Partial<CoachSearchItem> = {
  sportType: 'both',
  availableDaysInTrip: 2,
  teachingLanguages: ['en/zh-CN', 'other'],
  privatePriceJpy: 9000,
  groupPriceJpy: 5000,
  topCertification: CERTIFICATION,
  avgRating: 4.8,
};
const TRIP = { dateStart: '2026-01-05', dateEnd: '2026-01-09' };

// Several rows sit on the edge of a rule. "ja" matches no taught word, so the budget comes next,
// and 9000 still fits a maximum of 9000. With two riders, the group price of 5000 counts. A
// minimum of 9001 excludes 9000, so the sport decides.
test.each<[string | undefined, Partial<CoachSearchInput>, Partial<CoachSearchItem>?]>([
  ['Matches 2 days of your trip', { ...TRIP, languageCodes: ['en'] }],
  ['Supports English lessons', { ...TRIP, languageCodes: ['en'] }, { availableDaysInTrip: 0 }],
  ['Supports 简体中文 lessons', { languageCodes: ['zh-TW', 'zh-CN', 'en'] }],
  ['Supports Other lessons', { languageCodes: ['other'] }],
  [
    'Supports Other lessons',
    { languageCodes: ['en', 'other'] },
    { teachingLanguages: ['other:French'] },
  ],
  ['Within your budget', { languageCodes: ['ja'], maxPrice: 9000, sportType: 'single_board' }],
  ['Within your budget', { minPrice: 5000, maxPrice: 5000, riders: 2 }],
  ['Good fit for ski lessons', { minPrice: 9001, sportType: 'double_board' }],
  ['CSIA Level 2 credential', { sportType: 'double_board' }, { sportType: 'single_board' }],
  ['Highly rated by students', {}, { topCertification: null }],
  ['Clear pricing available', {}, { topCertification: null, avgRating: 4.7 }],
  [undefined, {}, { topCertification: null, avgRating: 4.7, pricingPending: true }],
])('"%s" for %j', (reason, search, known = {}) => {
  // Normalized first, because the language reason reads languageCodes without a default.
  const params = normalizeCoachSearchParams({ locale: 'en', ...search });
  const coach = testCoach('a', { ...COACH, ...known });
  expect(coachMatchReason(coach, params, inEnglish)).toBe(reason);
});
