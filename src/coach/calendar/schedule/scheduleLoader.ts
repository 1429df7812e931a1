import { deviceTimeZone } from '@/domain/formatters';
import { isTimeZone } from '@/domain/zonedTime';
import { heldState } from '@/runtime/heldState';
import { RecordLoader } from '@/runtime/recordLoader';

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
  /** The date that the shown period is worked out from. */
  anchor: string;
  selected: string;
  zone: string;
}

const fetchWindow = (query: ScheduleQuery) => async (signal: AbortSignal) => {
  const result = await getScheduleRequest(query, signal);
  if (!result.ok) return result;
  // It may be older than a change that has ended its load.
  if (signal.aborted) return { ok: false, error: 'network_aborted' } as const;
  return { ok: true, data: setScheduleCacheEntry(query, result.data) } as const;
};

/** What one schedule screen shows, and the window of slots below it. */
export function createScheduleLoader() {
  const today = formatDateKey(new Date());
  const deviceZone = deviceTimeZone();
  const state = heldState<ScheduleState>({
    anchor: today,
    selected: today,
    zone: isTimeZone(deviceZone) ? deviceZone : DEFAULT_CALENDAR_ZONE,
  });
  const loader = new RecordLoader<ScheduleCacheEntry>(({ timezone }) => {
    const todayThere = todayIn(timezone);
    // Only the first snapshot moves the screen, to the date that it is at the resort.
    const moved = !loader.state.read().data && { anchor: todayThere, selected: todayThere };
    state.change({ zone: timezone, ...moved });
  });

  async function loadCoachSchedule(query: ScheduleQuery): Promise<void> {
    const cached = cachedSchedule(query);
    if (cached) loader.take(cached);
    if (isFresh(cached)) return;
    await (cached ? loader.refresh(fetchWindow(query)) : loader.retry(fetchWindow(query)));
  }

  /** For somebody who asked for it: what is kept does not count. */
  const retry = (query: ScheduleQuery) => loader.retry(fetchWindow(query));

  return { state, record: loader.state, loadCoachSchedule, retry };
}
