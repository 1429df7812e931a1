import { useCallback, useEffect, useMemo, useState } from 'react';

import { addMonthsToDateKey } from '@/domain/dateKeys';
import { useI18n } from '@/i18n/I18nProvider';
import { usePageLoad } from '@/navigation/usePageLoad';
import { whenIdle } from '@/platform/whenIdle';
import { useObservableState } from '@/runtime/ObservableState';
import { useAuth } from '@/session/AuthProvider';

import { countSlots, groupSlotsByDate, slotsOn, todayIn } from '../slotRules';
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

  const { fromKey, toKey } = scheduleFetchWindow(anchor);
  const query = useMemo(
    () => ({ ownerId, timezone: zone, locale, fromKey, toKey }),
    [ownerId, zone, locale, fromKey, toKey],
  );
  usePageLoad(
    'coach-schedule',
    useCallback(() => loader.loadCoachSchedule(query), [loader, query]),
    'coachTimes',
  );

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
  const slotsByDate = useMemo(() => groupSlotsByDate(entry?.data.slots ?? [], zone), [entry, zone]);
  // Days that have not loaded must not look like free days.
  const isKnown = entry !== undefined && windowCovers(entry, dates);
  const goTo = (date: string) => loader.state.change({ anchor: date, selected: date });

  return {
    mode,
    dates,
    selected,
    zone,
    slots: entry?.data.slots ?? [],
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
