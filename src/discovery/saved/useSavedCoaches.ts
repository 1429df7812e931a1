/*
 * Connects a `SavedList` to the screen: it triggers loading, reports failed actions as toasts and
 * limits how long a removal can be undone. Actions change the observable states of the list and
 * its pages, and the hook derives what it returns from these on each render. The list is kept
 * until the locale changes, which creates a new one.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useMemo, useState } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { usePageLoad } from '@/navigation/usePageLoad';
import { useObservableState } from '@/runtime/ObservableState';
import { useToast } from '@/ui/overlays/ToastProvider';

import type { CoachSearchItem } from '../coachTypes';
import { getRecentlyViewedCoaches, type RecentlyViewedCoach } from '../recent/recentlyViewed';
import { SavedList } from './SavedList';

const UNDO_MS = 5_000;

/** The state of the saved coaches screen. The list is loaded again when the screen gains focus. */
export function useSavedCoaches() {
  const { locale, t } = useI18n();
  const { show } = useToast();
  const list = useMemo(() => new SavedList(locale), [locale]);
  const { pages } = list;
  const [recentlyViewed, setRecentlyViewed] = useState<RecentlyViewedCoach[]>([]);

  useFocusEffect(
    useCallback(() => {
      // Runs at each focus, since more coaches may have been viewed meanwhile. The empty
      // dependencies keep the callback stable; a new one would run the effect again.
      void getRecentlyViewedCoaches().then(setRecentlyViewed);
    }, []),
  );
  usePageLoad('saved:coaches', list.refresh, 'savedCoaches');
  // Closes the pages when the screen unmounts or another locale replaces the list.
  useEffect(() => () => pages.close(), [pages]);

  const loadMore = useCallback(async () => {
    const arrived = await pages.loadMore();
    // A page can also fail to arrive because it has to wait, so a toast needs an error in the
    // state as well.
    if (!arrived && pages.state.read().error) show(t('state.errorBody'), 'error');
    return arrived;
  }, [pages, show, t]);

  const unsave = useCallback(
    async (coach: CoachSearchItem) => {
      // A second tap while the removal is under way would send the same request again.
      if (list.state.read().leaving.has(coach.coachId)) return;
      // On success, the undo bar appears where a toast would be, so no toast is needed.
      if (!(await list.remove(coach))) show(t('search.saveErrorToast'), 'error');
    },
    [list, show, t],
  );

  const undo = useCallback(async () => {
    if (!(await list.undo())) show(t('search.saveErrorToast'), 'error');
  }, [list, show, t]);

  const { leaving, returning, undoable } = useObservableState(list.state);
  useEffect(() => {
    if (!undoable) return undefined;
    // Another removal changes `undoable`, so the cleanup cancels the old timer and the new coach
    // gets the full five seconds.
    const timer = setTimeout(() => list.state.change({ undoable: undefined }), UNDO_MS);
    return () => clearTimeout(timer);
  }, [list, undoable]);

  const { items, run, error } = useObservableState(pages.state);
  return {
    coaches: items.filter(({ coachId }) => !leaving.has(coachId)),
    /** Coaches for whom a save request is in progress. */
    savingIds: returning,
    loading: run === 'loading',
    refreshing: run === 'refreshing',
    loadingMore: run === 'loadingMore',
    failed: error !== undefined,
    undoable,
    recentlyViewed,
    reload: () => void pages.reload(),
    loadMore,
    unsave,
    undo,
  };
}
