import { Dice } from '../../core/dice';
import { records, type State } from '../../core/state';
import { coaches } from './coaches';

const DAYS_AHEAD = 120;
const BOOKED_SHARE = 0.3;

const dateInJapan = new Intl.DateTimeFormat('en-CA', { timeZone: 'Asia/Tokyo' });

const freeDays = records((state) => {
  const days = Array.from({ length: DAYS_AHEAD }, (_, index) => {
    const day = state.dataSet.madeAt.getTime() + (index + 1) * 86_400_000;
    const date = dateInJapan.format(day);
    return { date, weekday: new Date(date).getUTCDay() };
  });
  return new Map(
    coaches(state).map(({ id, teachesOn }) => {
      const dice = new Dice(id);
      const free = days.filter(
        ({ weekday }) => dice.roll() > BOOKED_SHARE && teachesOn.includes(weekday),
      );
      return [id, free.map(({ date }) => date)];
    }),
  );
});

/** The dates (YYYY-MM-DD) from tomorrow on at which a coach still has free hours. */
export const freeDaysOf = (state: State, coachId: string): string[] =>
  freeDays(state).get(coachId) ?? [];

/** How many free days a trip has, both dates included; nothing without dates. */
export function freeDaysOfTrip(
  state: State,
  coachId: string,
  { dateStart, dateEnd }: { dateStart: string | undefined; dateEnd: string | undefined },
): number | undefined {
  if (!dateStart || !dateEnd) return undefined;
  return freeDaysOf(state, coachId).filter((day) => day >= dateStart && day <= dateEnd).length;
}
