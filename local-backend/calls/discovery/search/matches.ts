import type { ParameterizedCoachSearch } from '../../../../src/domain/coachSearch';
import type { State } from '../../../core/State';
import type { Coach } from '../../../data/coaches/coach';
import { coaches } from '../../../data/coaches/coaches';
import { languageWords } from '../../../data/languageNames';
import { resortWords } from '../../../data/resorts';
import { ratingOf, reviewsOf } from '../../../data/reviews/reviews';
import { isBookable } from '../../../rules/coaches/gate';
import { pricesInYen, type YenPrices } from '../../../rules/prices';
import { freeDaysOfTrip, hasFreeTime } from '../../../rules/slots';
import { containsWords } from './words';

/** A coach who matches a search, with the values by which results are sorted and shown. */
export interface Match {
  coach: Coach;
  rating: { average: number; count: number };
  prices: YenPrices | undefined;
  /** The hourly price in yen for one person, given the searched group size. */
  price: number | undefined;
  /** On how many of the searched days the coach is free. */
  days: number | undefined;
  /** Whether the coach has any free time. */
  isFree: boolean;
}

export function findMatches(state: State, search: ParameterizedCoachSearch): Match[] {
  return coaches(state).flatMap((coach) => {
    if (!teaches(coach, search) || !isBookable(state, coach)) return [];
    const days = freeDaysOfTrip(state, coach, search);
    if (days === 0) return [];
    const prices = pricesInYen(coach, search.resortIds);
    const price = search.riders > 1 ? (prices?.group ?? undefined) : prices?.private;
    if (!isAffordable(price, search)) return [];
    const rating = ratingOf(reviewsOf(state, coach.id));
    const isFree = hasFreeTime(state, coach);
    return [{ coach, rating, prices, price, days, isFree }];
  });
}

/** Whether a coach matches the filters. Empty filters match everybody. */
function teaches(coach: Coach, search: ParameterizedCoachSearch): boolean {
  const { q, sportType, coachLevel, resortIds, teachingStyleCodes, languageCodes, riders } = search;
  const { resorts, sport, level, styles, languages, prices } = coach;
  const isOneOf = <Entry>(wanted: Entry[], test: (entry: Entry) => boolean) =>
    wanted.length === 0 || wanted.some(test);
  const { group } = prices;
  return (
    (!sportType || sport === sportType || sport === 'both') &&
    (!coachLevel || level === coachLevel) &&
    (riders === 1 || (group !== undefined && riders >= group.min && riders <= group.max)) &&
    isOneOf(resortIds, (id) => resorts.some((resort) => resort.id === id)) &&
    isOneOf(teachingStyleCodes, (style) => styles.includes(style)) &&
    isOneOf(languageCodes, (code) =>
      code === 'other'
        ? speaksOtherLanguage(coach, search.languageOtherQuery)
        : languages.includes(code),
    ) &&
    containsWords([coach.name, ...resorts.map(resortWords)].join(' '), q)
  );
}

/** Learners can select Chinese or English, and enter any other language as text. */
function speaksOtherLanguage({ languages, otherLanguage }: Coach, wanted?: string): boolean {
  return [languages.includes('ja') && 'Japanese', otherLanguage].some(
    (language) => language && containsWords(languageWords(language), wanted),
  );
}

function isAffordable(
  price: number | undefined,
  { minPrice, maxPrice }: ParameterizedCoachSearch,
): boolean {
  if (minPrice === undefined && maxPrice === undefined) return true;
  return price !== undefined && price >= (minPrice ?? 0) && price <= (maxPrice ?? Infinity);
}
