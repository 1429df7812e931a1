import { addDaysToDateKey, dayOfWeek } from '../../src/domain/dateKeys';
import { dateKeyInTimezone, zonedLocalToIso } from '../../src/domain/zonedTime';
import { Dice } from '../core/Dice';
import { records, type State } from '../core/State';
import { type Coach, zoneOf } from './coaches/coach';
import { people } from './people';

export interface TimeSpan {
  start: number;
  end: number;
}

export interface Slot extends TimeSpan {
  id: string;
  /** For a booked slot, what it becomes if its lesson is called off. */
  type: 'available' | 'blocked';
  /** The order that booked the slot, or reserves it for a reschedule. */
  orderId: string | null;
}

interface Calendar {
  /** Increases with every change of a slot, whether by the coach or by an order. */
  version: number;
  /** Sorted by start; slots never overlap. */
  slots: Slot[];
  /** Whether the coach has ever opened a time. */
  wasOpened: boolean;
}

/** The local times at which the sample coaches teach. */
export const SAMPLE_HOURS = {
  morning: ['09:00', '12:00'],
  afternoon: ['13:00', '16:00'],
} as const;

const DAYS_BACK = 14;
const DAYS_AHEAD = 120;
const SHARE_OF_DAYS_OFF = 0.3;
/** The number of days ahead for which the app suggests that the sample coach opens the morning. */
const SUGGESTED_DAY = 3;

export function spanOn(
  date: string,
  [from, to]: readonly [string, string],
  zone: string,
): TimeSpan {
  const timeOf = (wallTime: string) => Date.parse(zonedLocalToIso(date, wallTime, zone));
  return { start: timeOf(from), end: timeOf(to) };
}

type SampleDay = { ahead: number; weekday: number; spans: TimeSpan[] };
const sampleDays = records(() => new Map<string, SampleDay[]>());

/** Calculated once for each time zone, because thousands of coaches can share one. */
function sampleDaysIn(state: State, zone: string): SampleDay[] {
  const known = sampleDays(state).get(zone);
  if (known) return known;
  const today = dateKeyInTimezone(state.dataSet.loadedAt, zone);
  const days = Array.from({ length: DAYS_BACK + 1 + DAYS_AHEAD }, (_, index) => {
    const ahead = index - DAYS_BACK;
    const date = addDaysToDateKey(today, ahead);
    const spans = Object.values(SAMPLE_HOURS).map((hours) => spanOn(date, hours, zone));
    return { ahead, weekday: dayOfWeek(date), spans };
  });
  sampleDays(state).set(zone, days);
  return days;
}

function sampleSlots(state: State, coach: Coach): Slot[] {
  const dice = new Dice(coach.id);
  const hasPast = coach.id === people.coach.id;
  return sampleDaysIn(state, zoneOf(coach)).flatMap(({ ahead, weekday, spans }) => {
    if ((ahead < 1 && !hasPast) || !coach.teachesOn.includes(weekday)) return [];
    if (dice.roll() <= SHARE_OF_DAYS_OFF && !(hasPast && ahead < 7)) return [];
    const isSuggested = hasPast && ahead === SUGGESTED_DAY;
    return spans.flatMap(({ start, end }, place): Slot | [] => {
      if (isSuggested && place === 0) return [];
      const isBlocked = hasPast && weekday === 3 && place === 1;
      const id = `slot-${coach.id.slice(-6)}-${start}`;
      return { id, start, end, type: isBlocked ? 'blocked' : 'available', orderId: null };
    });
  });
}

const calendars = records(() => new Map<string, Calendar>());

export function calendarOf(state: State, coach: Coach): Calendar {
  let calendar = calendars(state).get(coach.id);
  if (!calendar) {
    const slots = sampleSlots(state, coach);
    calendar = { version: 1, slots, wasOpened: slots.length > 0 };
    calendars(state).set(coach.id, calendar);
  }
  return calendar;
}

/**
 * Returns a coach's calendar if it has been used before, even if the coach's account was deleted.
 */
export const knownCalendarOf = (state: State, coachId: string) => calendars(state).get(coachId);
