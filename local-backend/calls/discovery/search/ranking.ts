import type { CoachSearchSort } from '../../../../src/domain/coachSearch';
import type { Match } from './matches';

/** A position in the results: lower ranks come first, and equal ones are sorted by id. */
export interface Place {
  rank: number[];
  id: string;
}

/** An average of few reviews is not reliable, so each coach starts with four average ones. */
const USUAL_RATING = 4.4;
const USUAL_REVIEWS = 4;

const RANKS: Record<CoachSearchSort, (match: Match) => number[]> = {
  recommended: ({ rating: { average, count }, days = 0, isFree }) => {
    const trusted = (average * count + USUAL_RATING * USUAL_REVIEWS) / (count + USUAL_REVIEWS);
    return [isFree ? 0 : 1, -trusted - Math.min(days, 7) / 20];
  },
  // Coaches without a price come last in both directions.
  price_asc: ({ price }) => [price ?? Number.MAX_SAFE_INTEGER],
  price_desc: ({ price }) => [-(price ?? 0)],
  rating_desc: ({ rating: { average, count } }) => [-average, -count],
};

export const placeOf = (match: Match, sort: CoachSearchSort): Place => ({
  rank: RANKS[sort](match),
  id: match.coach.id,
});

export function comparePlaces(a: Place, b: Place): number {
  for (const [index, rank] of a.rank.entries()) {
    const difference = rank - (b.rank[index] ?? 0);
    if (difference !== 0) return difference;
  }
  return a.id < b.id ? -1 : Number(a.id > b.id);
}
