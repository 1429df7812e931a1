import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useLayoutEffect, useMemo, useRef, useState } from 'react';

import { addDateKeyMonths } from '@/domain/dateKeys';
import { useI18n } from '@/i18n/I18nProvider';
import { useNetworkForegroundRefresh } from '@/navigation/useNetworkForegroundRefresh';
import { whenIdle } from '@/platform/whenIdle';
import { useHeldState } from '@/runtime/heldState';
import { useAuth } from '@/session/AuthProvider';

import { countSlots, groupSlotsByDate, slotsOn, todayIn } from '../slotRules';
import { movedAnchor, shownDates, type ViewMode } from './period';
import {
  invalidateScheduleCache,
  prefetchScheduleWindow,
  scheduleFetchWindow,
  windowCovers,
} from './scheduleCache';
import { createScheduleLoader } from './scheduleLoader';
import { useViewMode } from './useViewMode';

/** The period that shows, its slots, and the ways to move about. */
export function useSchedule() {
  const { locale } = useI18n();
  const ownerId = useAuth().user?.id ?? 'anonymous';
  const [{ state, loadCoachSchedule, abort }] = useState(createScheduleLoader);
  const { anchor, selected, zone, held, refreshing, failed } = useHeldState(state);
  const [mode, setMode] = useViewMode();

  const { fromKey, toKey } = scheduleFetchWindow(anchor);
  const query = useMemo(
    () => ({ ownerId, timezone: zone, locale, fromKey, toKey }),
    [ownerId, zone, locale, fromKey, toKey],
  );
  useFocusEffect(
    useCallback(() => {
      void loadCoachSchedule(query);
      return abort;
    }, [abort, loadCoachSchedule, query]),
  );

  // A write's answer may come after the coach has moved on to another window.
  const latestQuery = useRef(query);
  useLayoutEffect(() => {
    latestQuery.current = query;
  });
  const refresh = () => loadCoachSchedule(latestQuery.current, true);
  useNetworkForegroundRefresh('schedule:coach', refresh);

  useEffect(() => {
    if (!held) return undefined;
    return whenIdle(() => {
      for (const months of [-2, 2]) {
        const neighbour = scheduleFetchWindow(addDateKeyMonths(anchor, months));
        void prefetchScheduleWindow({ ...query, ...neighbour });
      }
    });
  }, [anchor, held, query]);

  const dates = useMemo(() => shownDates(mode, anchor), [mode, anchor]);
  const slotsByDate = useMemo(() => groupSlotsByDate(held?.data.slots ?? [], zone), [held, zone]);
  // A day that was never loaded must not pass for a free one.
  const isKnown = held !== undefined && windowCovers(held, dates);
  const goTo = (date: string) => state.change({ anchor: date, selected: date });

  return {
    mode,
    dates,
    selected,
    zone,
    snapshot: held?.data,
    slotsByDate,
    counts: isKnown ? countSlots(dates.flatMap((date) => slotsOn(slotsByDate, date))) : undefined,
    isKnown,
    failed,
    refreshing,
    refresh,
    retry: () => void loadCoachSchedule(query),
    forgetWindows: () => invalidateScheduleCache(ownerId),
    chooseMode(chosen: ViewMode) {
      if (chosen === mode) return;
      setMode(chosen);
      goTo(selected);
    },
    move: (step: -1 | 1) => goTo(movedAnchor(mode, anchor, step)),
    goToToday: () => goTo(todayIn(zone)),
    select: useCallback((date: string) => state.change({ selected: date }), [state]),
  };
}

export type Schedule = ReturnType<typeof useSchedule>;
