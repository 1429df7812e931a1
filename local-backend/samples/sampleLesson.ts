import { addDaysToDateKey } from '../../src/domain/dateKeys';
import { dateKeyInTimezone } from '../../src/domain/zonedTime';
import { stableUuid } from '../core/stableUuid';
import type { State } from '../core/State';
import { findAccount } from '../data/accounts';
import { calendarOf, SAMPLE_HOURS, spanOn } from '../data/calendars';
import { type Coach, zoneOf } from '../data/coaches/coach';
import { findCoach } from '../data/coaches/coaches';
import type { Order } from '../data/orders';
import { people } from '../data/people';
import { findUser } from '../data/users';
import { placeOrder } from '../rules/orders/booking';
import { overlap } from '../rules/slots';

/**
 * The number of days after the data set's first day, in the coach's time zone, and the half of that
 * day.
 */
export type SampleTime = [daysAhead: number, half: keyof typeof SAMPLE_HOURS];

/** A sample lesson. The default is a private lesson of the sample learner with the sample coach. */
export interface SampleLesson {
  learnerId?: string;
  coachId?: string;
  times: SampleTime[];
  adults?: number;
  children?: number;
  points?: number;
  note?: string;
}

export function sampleCoach(state: State, id: string = people.coach.id): Coach {
  const coach = findCoach(state, id);
  if (!coach) throw new Error(`There is no coach ${id}`);
  return coach;
}

/**
 * Returns the ids of the coach's slots at these times. Opens the times at which the coach has no
 * slot.
 */
export function openSampleTimes(state: State, coach: Coach, times: SampleTime[]): string[] {
  const calendar = calendarOf(state, coach);
  calendar.wasOpened = true;
  const today = dateKeyInTimezone(state.dataSet.loadedAt, zoneOf(coach));
  return times.map(([daysAhead, half]) => {
    const span = spanOn(addDaysToDateKey(today, daysAhead), SAMPLE_HOURS[half], zoneOf(coach));
    const known = calendar.slots.find((slot) => overlap(slot, span));
    if (known) {
      known.type = 'available';
      return known.id;
    }
    const id = stableUuid(`${coach.id} ${span.start}`);
    calendar.slots.push({ id, ...span, type: 'available', orderId: null });
    calendar.slots.sort((a, b) => a.start - b.start);
    return id;
  });
}

export function placeSampleOrder(state: State, lesson: SampleLesson, id?: string): Order {
  const { learnerId = people.learner.id, adults = 1, children = 0, points = 0, note = '' } = lesson;
  const coach = sampleCoach(state, lesson.coachId);
  const [resort] = coach.resorts;
  const account = findAccount(state, learnerId);
  if (!resort || !account) throw new Error('A lesson needs a resort and a learner.');
  const name = findUser(state, learnerId)?.display_name ?? '';
  return placeOrder(
    state,
    {
      learnerId,
      coach,
      resort,
      lessonType: adults + children > 1 ? 'group' : 'private',
      adults,
      children,
      points,
      sport: coach.sport === 'single_board' ? 'single_board' : 'double_board',
      slotIds: openSampleTimes(state, coach, lesson.times),
      contact: { name, phone: `+${account.phone}`, email: account.email, note },
    },
    id,
  );
}
