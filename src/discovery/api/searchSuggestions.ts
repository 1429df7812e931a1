import { coachSportOf, normalizeParameterizedSuggestionQuery } from '@/domain/coachSearch';
import { countOf, recordsOf, textOf, type Fields } from '@/domain/fields';
import { dotted } from '@/domain/plainText';
import type { Locale } from '@/i18n/locales';
import { getSupabase } from '@/runtime/backend/supabaseClient';

import { normalizeCoachSearchParams } from '../searchParams';
import { SEARCH_PROCEDURE, searchArguments } from './searchProcedure';
import { resortName } from './searchResorts';

const RESORT_PROCEDURE = 'release016_search_active_resorts';
const MAX_OF_EACH = 5;
const MAX_DESTINATIONS = 3;
const MIN_CHARACTERS = 2;

/** These labels are the same in every language. */
const SPORT_WORDS = { single_board: 'Snowboard', double_board: 'Ski', both: 'Ski & snowboard' };

export interface SearchSuggestion {
  type: 'destination' | 'resort' | 'coach';
  id: string;
  label: string;
  subtitle?: string | undefined;
}

/**
 * Returns suggestions for a partial keyword: regions and countries first, then resorts, then
 * coaches. Returns none if the text is too short, or if either of the two requests fails.
 */
export async function fetchSearchSuggestions(
  text: string,
  locale: Locale,
): Promise<SearchSuggestion[]> {
  try {
    const query = normalizeParameterizedSuggestionQuery(text);
    if (!query || [...query].length < MIN_CHARACTERS) return [];
    const [resorts, coaches] = await Promise.all([findResorts(query), findCoaches(query, locale)]);
    return [
      ...destinationsIn(resorts, query),
      ...resorts.map((resort) => suggestResort(resort, locale)),
      ...coaches.map(suggestCoach),
    ].filter(({ id, label }) => id && label);
  } catch {
    return [];
  }
}

async function findResorts(query: string): Promise<Fields[]> {
  const names = { p_q: query, p_limit: MAX_OF_EACH };
  const { data } = await getSupabase().rpc(RESORT_PROCEDURE, names).throwOnError();
  return recordsOf(data);
}

async function findCoaches(query: string, locale: Locale): Promise<Fields[]> {
  const best = { locale, q: query, sort: 'rating_desc', pageSize: MAX_OF_EACH };
  const search = searchArguments(normalizeCoachSearchParams(best));
  const names = { ...search, p_date_start: null, p_date_end: null };
  const { data } = await getSupabase().rpc(SEARCH_PROCEDURE, names).throwOnError();
  return recordsOf(data);
}

/** Returns the regions and countries of the found resorts whose own names match the query. */
function destinationsIn(resorts: Fields[], query: string): SearchSuggestion[] {
  const destinations = new Map<string, SearchSuggestion>();
  for (const resort of resorts) {
    const country = textOf(resort.country).trim();
    for (const label of [textOf(resort.region).trim(), country]) {
      const key = label.toLowerCase();
      if (!key.includes(query.toLowerCase()) || destinations.has(key)) continue;
      const subtitle = country && country !== label ? country : undefined;
      destinations.set(key, { type: 'destination', id: `destination-${key}`, label, subtitle });
    }
  }
  return [...destinations.values()].slice(0, MAX_DESTINATIONS);
}

function suggestResort(resort: Fields, locale: Locale): SearchSuggestion {
  const place = [resort.region, resort.country].map((part) => textOf(part).trim());
  const subtitle = dotted(...place) || undefined;
  return { type: 'resort', id: textOf(resort.id), label: resortName(resort, locale), subtitle };
}

function suggestCoach(coach: Fields): SearchSuggestion {
  const sport = SPORT_WORDS[coachSportOf(coach.sport_type)];
  const rating = countOf(coach.avg_rating).toFixed(1);
  const subtitle = `${sport} · ${rating} (${countOf(coach.rating_count)})`;
  return { type: 'coach', id: textOf(coach.user_id), label: textOf(coach.public_name), subtitle };
}
