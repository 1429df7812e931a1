/*
 * Trims the form's date range to the days that remain, whenever the screen gains focus or the
 * foreground refresh fires.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';

import { useNetworkForegroundRefresh } from '@/navigation/useNetworkForegroundRefresh';
import type { ObservableState } from '@/runtime/ObservableState';

import { remainingRange } from '../common/dateRange';
import type { SearchForm } from './searchForm';

/** Removes past dates from the form, because the app can stay open for days. */
export function useDaysToCome(form: ObservableState<SearchForm>): void {
  const dropPastDays = useCallback(() => {
    const { dateStart, dateEnd } = form.read();
    const { start, end } = remainingRange({ start: dateStart, end: dateEnd }, new Date());
    // Writing only when the start has moved avoids a form change on each focus; both ends are
    // written together so that they stay one range.
    if (start !== dateStart) form.change({ dateStart: start, dateEnd: end });
  }, [form]);
  useFocusEffect(dropPastDays);
  useNetworkForegroundRefresh('search:form', dropPastDays);
}
