import type { State } from '../../core/State';
import { calendarOf } from '../../data/calendars';
import { type Coach, standingOf } from '../../data/coaches/coach';
import { findCoach } from '../../data/coaches/coaches';

type Gate = 'wizard' | 'pending' | 'rejected' | 'approved' | 'bookable' | 'banned';

/** Having opened times once is enough: a full or empty calendar does not hide a coach. */
const hasOpenedTimes = (state: State, coach: Coach) =>
  coach.isBookedUp ?? calendarOf(state, coach).wasOpened;

/** The conditions that a coach must meet before learners can book. */
export const readinessOf = (state: State, coach: Coach) => ({
  profile: Boolean(coach.name && (coach.bio.en ?? coach.bio.zh)),
  resort: coach.resorts.length > 0,
  pricing: coach.prices.private > 0,
  availability: hasOpenedTimes(state, coach),
  approval: standingOf(coach) === 'approved',
});

export const isBookable = (state: State, coach: Coach): boolean =>
  Object.values(readinessOf(state, coach)).every(Boolean);

export function gateOf(state: State, coach: Coach): Gate {
  if (isBookable(state, coach)) return 'bookable';
  const standing = standingOf(coach);
  return standing === 'new' ? 'wizard' : standing;
}

/** Returns a coach whom learners can book. For learners, no other coach exists. */
export function findBookableCoach(state: State, id: unknown): Coach | undefined {
  const coach = findCoach(state, id);
  return coach && isBookable(state, coach) ? coach : undefined;
}
