// Converts points in time to the local time of a time zone and back. A wall time is HH:MM, from
// 00:00 to 23:59. These functions throw for an invalid time or an unknown zone, so check a server's
// values with `isInstant` and `isTimeZone` first.
import { dateKeyTime } from './dateKeys';
import { twoDigits } from './digits';
import { MINUTE_MS } from './durations';
import { dateTimeFormat, type Instant } from './formatters';

const clockOf = (timeZone: string) =>
  dateTimeFormat('en-US', {
    timeZone,
    year: 'numeric',
    month: '2-digit',
    day: '2-digit',
    hour: '2-digit',
    minute: '2-digit',
    hourCycle: 'h23',
  });

export function isTimeZone(value: unknown): value is string {
  try {
    return typeof value === 'string' && value !== '' && Boolean(clockOf(value));
  } catch {
    return false;
  }
}

export function isInstant(value: unknown): value is string {
  return typeof value === 'string' && !Number.isNaN(Date.parse(value));
}

function readClock(instant: Instant, zone: string): { dateKey: string; minutes: number } {
  const parts = clockOf(zone).formatToParts(new Date(instant));
  const field = (name: string) => parts.find(({ type }) => type === name)?.value ?? '';
  return {
    dateKey: `${field('year')}-${field('month')}-${field('day')}`,
    minutes: (Number(field('hour')) % 24) * 60 + Number(field('minute')),
  };
}

/** Converts minutes after midnight to a wall time. */
export function wallTimeOf(minutes: number): string {
  return `${twoDigits(Math.floor(minutes / 60))}:${twoDigits(minutes % 60)}`;
}

export function minutesOfWallTime(wallTime: string): number {
  const [hour, minute] = wallTime.split(':');
  return Number(hour) * 60 + Number(minute);
}

export function dateKeyInTimezone(instant: Instant, zone: string): string {
  return readClock(instant, zone).dateKey;
}

export function timeMinutesInTimezone(instant: Instant, zone: string): number {
  return readClock(instant, zone).minutes;
}

export function timeLabelInTimezone(instant: Instant, zone: string): string {
  return wallTimeOf(timeMinutesInTimezone(instant, zone));
}

function offsetAt(time: number, zone: string): number {
  const { dateKey, minutes } = readClock(time, zone);
  return dateKeyTime(dateKey) + minutes * MINUTE_MS - time;
}

/** Returns the point in time at which clocks in the zone show this date and time. */
export function zonedLocalToIso(dateKey: string, wallTime: string, zone: string): string {
  const asUtc = dateKeyTime(dateKey) + minutesOfWallTime(wallTime) * MINUTE_MS;
  // The zone's offset may change between the first guess and the result.
  const guess = asUtc - offsetAt(asUtc, zone);
  return new Date(asUtc - offsetAt(guess, zone)).toISOString();
}
