import { deviceTimeZone } from '@/domain/formatters';
import { isTimeZone } from '@/domain/zonedTime';
import { heldState } from '@/runtime/heldState';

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
  /** The window whose slots are drawn. */
  held: ScheduleCacheEntry | undefined;
  refreshing: boolean;
  /** The last load failed; that shows only where the held window has nothing to say. */
  failed: boolean;
}

/** What one schedule screen shows, and the loads that fill it. The newest load wins. */
export function createScheduleLoader() {
  const today = formatDateKey(new Date());
  const deviceZone = deviceTimeZone();
  const state = heldState<ScheduleState>({
    anchor: today,
    selected: today,
    zone: isTimeZone(deviceZone) ? deviceZone : DEFAULT_CALENDAR_ZONE,
    held: undefined,
    refreshing: false,
    failed: false,
  });
  let running: AbortController | undefined;

  function apply(held: ScheduleCacheEntry): void {
    const zone = held.timezone;
    const todayThere = todayIn(zone);
    // Only the first snapshot moves the screen, to the date that it is at the resort.
    const moved = !state.read().held && { anchor: todayThere, selected: todayThere };
    state.change({ held, zone, refreshing: false, failed: false, ...moved });
  }

  async function loadCoachSchedule(query: ScheduleQuery, force = false): Promise<void> {
    const cached = cachedSchedule(query);
    if (cached) apply(cached);
    if (!force && isFresh(cached)) return;

    running?.abort();
    running = new AbortController();
    const { signal } = running;
    state.change({ refreshing: force, failed: false });
    const result = await getScheduleRequest(query, signal);
    if (signal.aborted) return;
    if (result.ok) apply(setScheduleCacheEntry(query, result.data));
    else state.change({ refreshing: false, failed: true });
  }

  function abort(): void {
    running?.abort();
    state.change({ refreshing: false });
  }

  return { state, loadCoachSchedule, abort };
}
