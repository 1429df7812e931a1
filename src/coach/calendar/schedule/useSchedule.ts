/*
 * Turns a shared anchor date, selected date and time zone into what the schedule screen displays.
 * The anchor fixes the window to fetch and, together with the view mode, the dates to show. Loaded
 * slots are first marked as closed where their notice has passed, then grouped by date and
 * counted. The navigation functions only change the loader's state or the mode, and the next
 * render derives a new query and new dates from that.
 */
import { useCallback, useEffect, useMemo, useState } from 'react';

import { addMonthsToDateKey } from '@/domain/dateKeys';
import { useI18n } from '@/i18n/I18nProvider';
import { usePageLoad } from '@/navigation/usePageLoad';
import { useRecord } from '@/navigation/useRecord';
import { whenIdle } from '@/platform/whenIdle';
import { useObservableState } from '@/runtime/ObservableState';
import { useAuth } from '@/session/AuthProvider';

import { fetchLaunchBootstrap } from '../../launchBootstrapApi';
import { DEFAULT_BOOKING_POLICY } from '../../launchLimits';
import { countSlots, groupSlotsByDate, slotsOn, todayIn, withClosedTimes } from '../slotRules';
import { movedAnchor, shownDates, type ViewMode } from './period';
import {
  fetchScheduleWindow,
  prefetchScheduleWindow,
  scheduleFetchWindow,
  windowCovers,
} from './scheduleCache';
import { ScheduleLoader } from './ScheduleLoader';
import { useViewMode } from './useViewMode';

/** Provides the displayed period, its slots, and the functions for navigating. */
export function useSchedule() {
  const { locale } = useI18n();
  const ownerId = useAuth().user?.id ?? 'anonymous';
  const [loader] = useState(() => new ScheduleLoader());
  const { anchor, selected, zone } = useObservableState(loader.state);
  const { data: entry, loading, error } = useObservableState(loader.record);
  const [mode, setMode] = useViewMode();
  const { data: launch } = useRecord('coach-schedule-limits', fetchLaunchBootstrap, { once: true });
  // The default policy applies until the launch limits have loaded, so the closed marks can change
  // once they arrive.
  const policy = launch?.limits.bookingPolicy ?? DEFAULT_BOOKING_POLICY;

  const { fromKey, toKey } = scheduleFetchWindow(anchor);
  // Lists the two keys rather than the window object, so that the query keeps its identity while
  // the anchor moves within the same window. The load callback and the prefetch effect below both
  // depend on that identity.
  const query = useMemo(
    () => ({ ownerId, timezone: zone, locale, fromKey, toKey }),
    [ownerId, zone, locale, fromKey, toKey],
  );
  usePageLoad(
    'coach-schedule',
    useCallback(() => loader.loadCoachSchedule(query), [loader, query]),
    'coachTimes',
    // A lesson may have been booked meanwhile, however new the cached window is.
    () => loader.refresh(query),
  );

  // Waits for the displayed window before prefetching the windows around the dates two months
  // before and after the anchor. What `whenIdle` returns becomes the effect's cleanup.
  useEffect(() => {
    if (!entry) return undefined;
    return whenIdle(() => {
      for (const months of [-2, 2]) {
        const neighbour = scheduleFetchWindow(addMonthsToDateKey(anchor, months));
        void prefetchScheduleWindow({ ...query, ...neighbour });
      }
    });
  }, [anchor, entry, query]);

  const dates = useMemo(() => shownDates(mode, anchor), [mode, anchor]);
  const slots = useMemo(() => withClosedTimes(entry?.data.slots ?? [], policy), [entry, policy]);
  const slotsByDate = useMemo(() => groupSlotsByDate(slots, zone), [slots, zone]);
  // Days that have not loaded must not look like free days.
  const isKnown = entry !== undefined && windowCovers(entry, dates);
  // Moves the period and the selection together, whereas `select` leaves the period where it is.
  const goTo = (date: string) => loader.state.change({ anchor: date, selected: date });

  return {
    mode,
    dates,
    selected,
    zone,
    slots,
    policy,
    slotsByDate,
    counts: isKnown ? countSlots(dates.flatMap((date) => slotsOn(slotsByDate, date))) : undefined,
    isKnown,
    failed: error !== undefined,
    refreshing: loading && isKnown,
    retry: () => void loader.retry(query),
    /** The functions that `sendTimes` needs for changing the calendar. */
    calendar: {
      snapshot: () => loader.record.read().data?.data,
      // The coach may have moved on to another window, which does not contain the changed slot.
      async load() {
        const newest = await fetchScheduleWindow(query);
        return newest.ok ? newest.data : undefined;
      },
    },
    // The selected date may differ from the anchor, so the new mode is anchored on it to keep it
    // in view.
    chooseMode(chosen: ViewMode) {
      if (chosen === mode) return;
      setMode(chosen);
      goTo(selected);
    },
    move: (step: -1 | 1) => goTo(movedAnchor(mode, anchor, step)),
    goToToday: () => goTo(todayIn(zone)),
    select: useCallback((date: string) => loader.state.change({ selected: date }), [loader]),
  };
}

export type Schedule = ReturnType<typeof useSchedule>;
