import { DAY_MS } from '@/domain/durations';
import { ObservableState } from '@/runtime/ObservableState';
import { RecordLoader } from '@/runtime/RecordLoader';

import { type AvailabilitySnapshot, fetchAvailability } from '../../coachAvailabilityApi';
import { fetchCoachProfile } from '../../coachProfileApi';
import { fetchLaunchBootstrap, isReady } from '../../launchBootstrapApi';
import { type BookingPolicy, DEFAULT_BOOKING_POLICY } from '../../launchLimits';
import { dateKeyToLocalDate, formatDateKey, startOfLocalMonth } from '../localDates';
import { DEFAULT_CALENDAR_ZONE, type TimeKind, todayIn, zoneOrDefault } from '../slotRules';
import type { WallTimeRange } from '../timeGrid';
import {
  defaultDateOf,
  type Draft,
  EMPTY_DRAFT,
  WINDOW_DAYS,
  withDefaultDate,
  withMode,
} from './draft';
import type { SlotFilter } from './slotFilters';

/** The slot that is being edited, and the times chosen so far. */
export interface SlotEdit {
  slotId: string;
  range: WallTimeRange;
}

interface CoachCalendar {
  /** True until the coach has set a price. Times cannot be opened before that. */
  locked: boolean;
  snapshot: AvailabilitySnapshot | undefined;
  zone: string;
  policy: BookingPolicy;
  /** The first date that can be chosen: today in the calendar's zone, as of the last load. */
  today: string;
}

interface EditorState extends CoachCalendar {
  visibleMonth: Date;
  draft: Draft;
  tab: 'create' | 'manage';
  filter: SlotFilter;
  edit: SlotEdit | undefined;
}

/** The state of one availability editor. Reloading does not discard the draft. */
export class AvailabilityEditor {
  readonly state = new ObservableState<EditorState>({
    locked: false,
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
  private readonly loader = new RecordLoader<CoachCalendar>((newest) => this.applyLoaded(newest));
  readonly record = this.loader.state;
  /** The confirmed time zone; undefined until a load has returned one. */
  private knownZone: string | undefined;

  load(locale: string): Promise<void> {
    return this.loader.refresh((signal) => this.fetchCalendar(locale, signal));
  }

  retry(locale: string): Promise<void> {
    return this.loader.retry((signal) => this.fetchCalendar(locale, signal));
  }

  readonly changeDraft = (change: (draft: Draft) => Draft): void => {
    this.state.change({ draft: change(this.state.read().draft) });
  };

  /** Blocked times can start today, and open times after the minimum notice. */
  readonly chooseMode = (mode: TimeKind): void => {
    const { draft: before, today, policy } = this.state.read();
    const date = mode === 'block' ? today : defaultDateOf(today, policy);
    const draft = withMode(before, mode, date);
    this.state.change({
      draft,
      visibleMonth: startOfLocalMonth(dateKeyToLocalDate(draft.anchor)),
      tab: 'create',
    });
  };

  private async fetchCalendar(locale: string, signal: AbortSignal) {
    const [profile, launch] = await Promise.all([fetchCoachProfile(), fetchLaunchBootstrap()]);
    if (!launch.ok) return launch;
    const policy = launch.data.limits.bookingPolicy;
    if (!isReady(launch.data, 'pricing')) {
      return { ok: true, data: { ...this.state.read(), policy, locked: true } } as const;
    }
    if (profile.ok) this.knownZone = zoneOrDefault(profile.data.resortItems[0]?.resorts?.timezone);
    const now = Date.now();
    const slots = await fetchAvailability(
      new Date(now).toISOString(),
      new Date(now + WINDOW_DAYS * DAY_MS).toISOString(),
      this.knownZone ?? DEFAULT_CALENDAR_ZONE,
      locale,
      signal,
    );
    if (!slots.ok) return slots;
    // If the profile failed to load, use the zone from the calendar. Otherwise a coach abroad would
    // publish times in Tokyo's time zone.
    this.knownZone ??= zoneOrDefault(slots.data.timezone);
    const [zone, today] = [this.knownZone, todayIn(this.knownZone)];
    return {
      ok: true,
      data: { locked: false, snapshot: slots.data, zone, policy, today },
    } as const;
  }

  private applyLoaded({ locked, snapshot, zone, policy, today }: CoachCalendar): void {
    const before = this.state.read();
    this.state.change({ locked, snapshot, zone, policy, today });
    // A reload keeps the dates that the coach is choosing, and only drops days that have passed.
    if (!snapshot || (before.snapshot && before.today === today)) return;
    const defaultDate = defaultDateOf(today, policy);
    this.state.change({
      visibleMonth: startOfLocalMonth(dateKeyToLocalDate(defaultDate)),
      draft: withDefaultDate(before.draft, defaultDate, today),
    });
  }
}
