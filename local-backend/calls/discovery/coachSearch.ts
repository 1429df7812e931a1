/*
 * Serves the coach search to guests through two procedures. The search turns the `p_` arguments
 * into a normalized search, finds and ranks all matches, drops those up to the cursor's place and
 * returns one page, whose rows each carry their own cursor. The enrichment takes coach ids and
 * returns portraits, resorts and certificates as flat lists, in which each row names its coach.
 */
import {
  isInvalidParameterizedSearch,
  normalizeParameterizedCoachSearch,
  type ParameterizedCoachSearch,
} from '../../../src/domain/coachSearch';
import type { AddRoutes } from '../../backendContext';
import type { JsonRecord } from '../../core/json';
import type { Coach } from '../../data/coaches/coach';
import { coaches } from '../../data/coaches/coaches';
import { portraitUrl } from '../../data/coaches/coachFiles';
import { currencyOf, resortName } from '../../data/resorts';
import { queryRefusal } from '../../hosted/rest';
import { isBookable } from '../../rules/coaches/gate';
import { readCursor, writeCursor } from './search/cursor';
import { findMatches, type Match } from './search/matches';
import { comparePlaces, placeOf } from './search/ranking';

const MAX_ENRICHED = 50;

export const coachSearch: AddRoutes = ({ procedures, state }) => {
  procedures.set('release069_search_coaches_cursor', {
    guest: true,
    // The cursor is kept out of `args` because it is bound to the search that they form. Page size
    // and sort order belong to that search, so they must stay the same from page to page.
    run({ p_cursor: cursor, ...args }) {
      const search = searchOf(args);
      const start = typeof cursor === 'string' ? readCursor(search, cursor) : undefined;
      // An empty or `null` cursor is falsy and starts at the first page. Any other value that
      // yields no place is refused.
      if (cursor && !start) throw queryRefusal(400, '22023', 'INVALID_SEARCH_CURSOR');

      const all = findMatches(state, search)
        .map((match) => ({ match, place: placeOf(match, search.sort) }))
        .sort((a, b) => comparePlaces(a.place, b.place));
      // Comparing places, instead of looking up the last coach, works even if that coach no longer
      // matches. `total_count` still counts all matches, but `has_more` looks at the rest: with 10
      // matches and pages of 4, the third page has 2 left, so it is false.
      const rest = start ? all.filter(({ place }) => comparePlaces(place, start) > 0) : all;
      return rest.slice(0, search.pageSize).map(({ match, place }) => ({
        ...searchRow(match),
        total_count: all.length,
        has_more: rest.length > search.pageSize,
        row_cursor: writeCursor(search, place),
      }));
    },
  });

  procedures.set('release091_get_mobile_coach_search_enrichment', {
    guest: true,
    run({ p_coach_user_ids: ids, p_locale: locale }) {
      if (!Array.isArray(ids) || ids.length > MAX_ENRICHED) {
        throw queryRefusal(400, '22023', 'INVALID_COACH_IDS');
      }
      // Ids of unknown or unbookable coaches are skipped without an error. The rows follow the
      // order of `coaches`, not that of the ids.
      const found = coaches(state).filter(
        (coach) => ids.includes(coach.id) && isBookable(state, coach),
      );
      return {
        avatars: found.map((coach) => ({
          coach_user_id: coach.id,
          avatar_url: portraitUrl(coach),
        })),
        resorts: found.flatMap((coach) => resortRows(coach, locale)),
        certifications: found.flatMap(({ id, certifications }) =>
          certifications.map(({ levelKey, ...certification }) => ({
            coach_user_id: id,
            ...certification,
            level_key: levelKey,
            matched: true,
          })),
        ),
      };
    },
  });
};

function searchOf(args: JsonRecord): ParameterizedCoachSearch {
  try {
    return normalizeParameterizedCoachSearch({
      q: args.p_q,
      resortIds: args.p_resort_ids,
      sportType: args.p_sport_type,
      coachLevel: args.p_coach_level,
      languageCodes: args.p_language_codes,
      languageOtherQuery: args.p_language_other_query,
      teachingStyleCodes: args.p_teaching_styles,
      minPrice: args.p_min_price,
      maxPrice: args.p_max_price,
      riders: args.p_riders,
      sort: args.p_sort,
      dateStart: args.p_date_start,
      dateEnd: args.p_date_end,
      pageSize: args.p_page_size,
    });
  } catch (error) {
    // Only a rejected search becomes a 400. Other errors are passed on, so that a fault in the
    // code does not look like bad input.
    if (isInvalidParameterizedSearch(error)) throw queryRefusal(400, '22023', 'INVALID_SEARCH');
    throw error;
  }
}

function searchRow({ coach, rating, prices, days }: Match) {
  // The group limits come from the coach's own prices, while the amounts below come from the
  // match, in yen, and may be unknown.
  const { group } = coach.prices;
  return {
    user_id: coach.id,
    public_name: coach.name,
    sport_type: coach.sport,
    coach_level_approved: coach.level,
    min_private_price_jpy: prices?.private ?? null,
    group_price_jpy: prices?.group ?? null,
    min_group_size: group?.min ?? null,
    max_group_size: group?.max ?? null,
    avg_rating: rating.average,
    rating_count: rating.count,
    // The list cannot explain "other", so it gets the name of the language.
    teaching_languages: coach.languages.map((code) =>
      code === 'other' ? coach.otherLanguage : code,
    ),
    teaching_styles: coach.styles,
    match_days: days ?? null,
  };
}

function resortRows(coach: Coach, locale: unknown) {
  // Unlike in the search rows, these prices are not converted to yen, so the settlement currency
  // is sent with them.
  const { resorts, unpricedResorts = [], prices } = coach;
  return resorts.map((resort) => ({
    coach_user_id: coach.id,
    id: resort.id,
    name: resortName(resort, locale),
    settlement_currency: currencyOf(resort),
    private_price: prices.private,
    group_price: prices.group?.price ?? null,
    min_group_size: prices.group?.min ?? null,
    max_group_size: prices.group?.max ?? null,
    pricing_confirmed: !unpricedResorts.includes(resort),
  }));
}
