import { DAY_MS } from '@/domain/durations';
import { isTimeZone } from '@/domain/zonedTime';
import { heldState } from '@/runtime/heldState';

import { type AvailabilitySnapshot, fetchAvailability } from '../../coachAvailability';
import { fetchCoachProfile } from '../../coachProfile';
import { fetchLaunchBootstrap, isReady } from '../../launchBootstrap';
import { type BookingPolicy, DEFAULT_BOOKING_POLICY } from '../../launchLimits';
import { dateKeyToLocalDate, formatDateKey, startOfLocalMonth } from '../localDates';
import { DEFAULT_CALENDAR_ZONE, todayIn } from '../slotRules';
import type { WallTimeRange } from '../timeGrid';
import { defaultDateOf, type Draft, EMPTY_DRAFT, WINDOW_DAYS, withDefaultDate } from './draft';
import type { SlotFilter } from './slotFilters';

/** The one slot whose times are being changed, and the times chosen so far. */
export interface SlotEdit {
  slotId: string;
  range: WallTimeRange;
}

export interface EditorState {
  phase: 'loading' | 'failed' | 'locked' | 'ready';
  snapshot: AvailabilitySnapshot | undefined;
  zone: string;
  policy: BookingPolicy;
  /** In the zone, at the last load: the first date that can be chosen. */
  today: string;
  visibleMonth: Date;
  draft: Draft;
  tab: 'create' | 'manage';
  filter: SlotFilter;
  edit: SlotEdit | undefined;
}

const zoneOr = (fallback: string, zone: unknown) => (isTimeZone(zone) ? zone : fallback);

/** What one availability editor holds and loads. Its draft outlives every load. */
export function createAvailabilityEditor() {
  const state = heldState<EditorState>({
    phase: 'loading',
    snapshot: undefined,
    zone: DEFAULT_CALENDAR_ZONE,
    policy: DEFAULT_BOOKING_POLICY,
    today: formatDateKey(new Date()),
    visibleMonth: startOfLocalMonth(new Date()),
    draft: EMPTY_DRAFT,
    tab: 'create',
    filter: 'all',
    edit: undefined,
  });
  /** The zone that a load has learnt, as against the one that is assumed until then. */
  let knownZone: string | undefined;

  function fetchAvailabilityWindow(zone: string, locale: string, signal?: AbortSignal) {
    const now = Date.now();
    const [from, to] = [new Date(now), new Date(now + WINDOW_DAYS * DAY_MS)];
    return fetchAvailability(from.toISOString(), to.toISOString(), zone, locale, signal);
  }

  async function loadAvailabilityEditor(locale: string, signal?: AbortSignal): Promise<void> {
    state.change({ phase: 'loading' });
    const [profile, launch] = await Promise.all([fetchCoachProfile(), fetchLaunchBootstrap()]);
    if (signal?.aborted) return;
    if (!launch.ok || !isReady(launch.data, 'pricing')) {
      state.change({ phase: launch.ok ? 'locked' : 'failed' });
      return;
    }
    if (profile.ok) {
      knownZone = zoneOr(DEFAULT_CALENDAR_ZONE, profile.data.resortItems[0]?.resorts?.timezone);
    }

    const slots = await fetchAvailabilityWindow(knownZone ?? DEFAULT_CALENDAR_ZONE, locale, signal);
    if (signal?.aborted) return;
    if (!slots.ok) {
      state.change({ phase: 'failed' });
      return;
    }
    // Without the profile a coach abroad would publish in Tokyo's hours.
    knownZone ??= zoneOr(DEFAULT_CALENDAR_ZONE, slots.data.timezone);
    const policy = launch.data.limits.bookingPolicy;
    const today = todayIn(knownZone);
    const defaultDate = defaultDateOf(today, policy);
    state.change({
      phase: 'ready',
      snapshot: slots.data,
      zone: knownZone,
      policy,
      today,
      visibleMonth: startOfLocalMonth(dateKeyToLocalDate(defaultDate)),
      draft: withDefaultDate(state.read().draft, defaultDate, today),
    });
  }

  /** Says whether it worked; if not, the old slots stay. */
  async function reloadAvailabilitySlots(locale: string): Promise<boolean> {
    const slots = await fetchAvailabilityWindow(state.read().zone, locale);
    if (slots.ok) state.change({ snapshot: slots.data });
    return slots.ok;
  }

  function changeDraft(change: (draft: Draft) => Draft): void {
    state.change({ draft: change(state.read().draft) });
  }

  return { state, loadAvailabilityEditor, reloadAvailabilitySlots, changeDraft };
}

export type AvailabilityEditor = ReturnType<typeof createAvailabilityEditor>;
