// The schedule asks for fixed windows of about three months and keeps the recent ones as long as
// the process lives, so that moving about costs no request.
import { addDateKeyDays, addDateKeyMonths } from '@/domain/dateKeys';
import { isTimeZone } from '@/domain/zonedTime';
import { recordChanges } from '@/runtime/recordChanges';

import type { CoachApiResult } from '../../coachApi';
import { type AvailabilitySnapshot, fetchAvailability } from '../../coachAvailability';
import { dateKeyToLocalDate } from '../localDates';

const FRESH_MS = 60_000;
const MOST_ENTRIES = 12;
const MARGIN_DAYS = 14;

export interface FetchWindow {
  fromKey: string;
  toKey: string;
}

/** One coach's window, in a zone and a language. */
export interface ScheduleQuery extends FetchWindow {
  ownerId: string;
  timezone: string;
  locale: string;
}

/** Its `timezone`, and the one in its `key`, is the zone that the server reported. */
export interface ScheduleCacheEntry extends ScheduleQuery {
  key: string;
  fetchedAt: number;
  data: AvailabilitySnapshot;
}

type Answer = Promise<CoachApiResult<AvailabilitySnapshot>>;

interface PendingRequest {
  answer: Answer;
  signal: AbortSignal | undefined;
}

const cache = new Map<string, ScheduleCacheEntry>();
const inFlight = new Map<string, PendingRequest>();
/** Answers that were asked for before a write, and may not know of it. */
const outdated = new WeakSet<Answer>();

/** The two months of the year's six pairs that hold the date, and a margin on both sides. */
export function scheduleFetchWindow(anchor: string): FetchWindow {
  const isSecondMonth = Number(anchor.slice(5, 7)) % 2 === 0;
  const first = addDateKeyMonths(anchor, isSecondMonth ? -1 : 0);
  return {
    fromKey: addDateKeyDays(first, -MARGIN_DAYS),
    toKey: addDateKeyDays(addDateKeyMonths(first, 2), MARGIN_DAYS),
  };
}

/** A window begins and ends at noon, so its first and last date are only half known. */
export const windowCovers = ({ fromKey, toKey }: FetchWindow, dates: readonly string[]): boolean =>
  dates.every((date) => date > fromKey && date < toKey);

export const scheduleCacheKey = (query: ScheduleQuery): string =>
  [query.ownerId, query.timezone, query.locale, query.fromKey, query.toKey].join('|');

export const cachedSchedule = (query: ScheduleQuery) => cache.get(scheduleCacheKey(query));

export const isFresh = (entry: ScheduleCacheEntry | undefined): boolean =>
  entry !== undefined && Date.now() - entry.fetchedAt < FRESH_MS;

/** Shares a request that is on its way, unless that was aborted or a write came after it. */
export function getScheduleRequest(query: ScheduleQuery, signal?: AbortSignal): Answer {
  const key = scheduleCacheKey(query);
  const running = inFlight.get(key);
  if (running && !running.signal?.aborted) return running.answer;
  const noonOf = (date: string) => dateKeyToLocalDate(date).toISOString();
  const { fromKey, toKey, timezone, locale } = query;
  const answer = fetchAvailability(
    noonOf(fromKey),
    noonOf(toKey),
    timezone,
    locale,
    signal,
  ).finally(() => inFlight.get(key)?.answer === answer && inFlight.delete(key));
  inFlight.set(key, { answer, signal });
  return answer;
}

/** Keeps an answer under the zone that was asked for and under the one that was reported. */
export function setScheduleCacheEntry(query: ScheduleQuery, data: AvailabilitySnapshot) {
  const reported = {
    ...query,
    timezone: isTimeZone(data.timezone) ? data.timezone : query.timezone,
  };
  const entry = { ...reported, key: scheduleCacheKey(reported), fetchedAt: Date.now(), data };
  cache.set(scheduleCacheKey(query), entry).set(entry.key, entry);

  const newestFirst = [entry, ...cache.values()].sort((a, b) => b.fetchedAt - a.fetchedAt);
  const kept = [...new Set(newestFirst.map(({ key }) => key))].slice(0, MOST_ENTRIES);
  removeEntries(({ key }) => !kept.includes(key));
  return entry;
}

function removeEntries(isMeant: (entry: ScheduleCacheEntry) => boolean): void {
  for (const [key, entry] of cache) if (isMeant(entry)) cache.delete(key);
}

/** Forgets all windows, also those that are still on their way. */
function forgetWindows(): void {
  cache.clear();
  inFlight.forEach(({ answer }) => outdated.add(answer));
  inFlight.clear();
}

recordChanges.subscribe('coachTimes', forgetWindows);
// An order takes its times, or gives them back.
recordChanges.subscribe('orders', forgetWindows);

export async function prefetchScheduleWindow(query: ScheduleQuery): Promise<void> {
  if (isFresh(cachedSchedule(query))) return;
  const answer = getScheduleRequest(query);
  const result = await answer;
  if (result.ok && !outdated.has(answer)) setScheduleCacheEntry(query, result.data);
}
