import { deviceTimeZone } from '@/domain/formatters';
import { networkFailure } from '@/runtime/network/networkFailure';
import { ObservableState } from '@/runtime/ObservableState';
import { RecordLoader } from '@/runtime/RecordLoader';

import { formatDateKey } from '../localDates';
import { todayIn, zoneOrDefault } from '../slotRules';
import {
  cachedSchedule,
  getScheduleRequest,
  isFresh,
  type ScheduleCacheEntry,
  type ScheduleQuery,
  setScheduleCacheEntry,
} from './scheduleCache';

interface ScheduleState {
  /** The date that determines the displayed period. */
  anchor: string;
  selected: string;
  zone: string;
}

const fetchWindow = (query: ScheduleQuery) => async (signal: AbortSignal) => {
  const request = getScheduleRequest(query, signal);
  const result = await request;
  if (!result.ok) return result;
  // An aborted request may have started before a change, so its response is not cached.
  if (signal.aborted) return networkFailure('aborted');
  return { ok: true, data: setScheduleCacheEntry(query, result.data, request) } as const;
};

/** The state of one schedule screen, with its cached window of slots. */
export class ScheduleLoader {
  private readonly today = formatDateKey(new Date());
  readonly state = new ObservableState<ScheduleState>({
    anchor: this.today,
    selected: this.today,
    zone: zoneOrDefault(deviceTimeZone()),
  });
  /** The current date at the resort when the schedule last looked; undefined before a snapshot. */
  private todayThere: string | undefined;
  private readonly loader = new RecordLoader<ScheduleCacheEntry>(({ timezone }) =>
    this.goToNewDay(timezone),
  );
  readonly record = this.loader.state;

  async loadCoachSchedule(query: ScheduleQuery): Promise<void> {
    if (this.todayThere) this.goToNewDay();
    const cached = cachedSchedule(query);
    if (cached) this.loader.take(cached);
    if (isFresh(cached)) return;
    const load = fetchWindow(query);
    await (cached ? this.loader.refresh(load) : this.loader.retry(load));
  }

  /** Reloads silently, without using the cache. */
  refresh(query: ScheduleQuery): Promise<void> {
    // In the morning there may be no connection yet.
    if (this.todayThere) this.goToNewDay();
    return this.loader.refresh(fetchWindow(query));
  }

  /** Reloads on the user's request, without using the cache. */
  retry(query: ScheduleQuery): Promise<void> {
    return this.loader.retry(fetchWindow(query));
  }

  private goToNewDay(zone = this.state.read().zone): void {
    const todayThere = todayIn(zone);
    const { anchor, selected } = this.state.read();
    // The first snapshot selects the current date at the resort, unless the coach has already chosen
    // another. After that, only a new day does.
    const isUntouched = anchor === this.today && selected === this.today;
    const isOutdated = this.todayThere ? todayThere !== this.todayThere : isUntouched;
    this.todayThere = todayThere;
    const moved = isOutdated && { anchor: todayThere, selected: todayThere };
    this.state.change({ zone, ...moved });
  }
}
