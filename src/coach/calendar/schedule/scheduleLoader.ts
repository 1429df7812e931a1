import { deviceTimeZone } from '@/domain/formatters';
import { isTimeZone } from '@/domain/zonedTime';
import { ObservableState } from '@/runtime/ObservableState';
import { RecordLoader } from '@/runtime/RecordLoader';

import { formatDateKey } from '../localDates';
import { DEFAULT_CALENDAR_ZONE, todayIn } from '../slotRules';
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
  const result = await getScheduleRequest(query, signal);
  if (!result.ok) return result;
  // An aborted request may have started before a change, so its response is not cached.
  if (signal.aborted) return { ok: false, error: 'network_aborted' } as const;
  return { ok: true, data: setScheduleCacheEntry(query, result.data) } as const;
};

/** The state of one schedule screen, with its cached window of slots. */
export function createScheduleLoader() {
  const today = formatDateKey(new Date());
  const deviceZone = deviceTimeZone();
  const state = new ObservableState<ScheduleState>({
    anchor: today,
    selected: today,
    zone: isTimeZone(deviceZone) ? deviceZone : DEFAULT_CALENDAR_ZONE,
  });
  const loader = new RecordLoader<ScheduleCacheEntry>(({ timezone }) => {
    const todayThere = todayIn(timezone);
    const { anchor, selected } = state.read();
    // Only the first snapshot selects a date, the current one at the resort, unless the coach has
    // already chosen another.
    const isUntouched = !loader.state.read().data && anchor === today && selected === today;
    const moved = isUntouched && { anchor: todayThere, selected: todayThere };
    state.change({ zone: timezone, ...moved });
  });

  async function loadCoachSchedule(query: ScheduleQuery): Promise<void> {
    const cached = cachedSchedule(query);
    if (cached) loader.take(cached);
    if (isFresh(cached)) return;
    await (cached ? loader.refresh(fetchWindow(query)) : loader.retry(fetchWindow(query)));
  }

  /** Reloads on the user's request, without using the cache. */
  const retry = (query: ScheduleQuery) => loader.retry(fetchWindow(query));

  return { state, record: loader.state, loadCoachSchedule, retry };
}
