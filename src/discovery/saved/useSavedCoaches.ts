import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useMemo, useState, useSyncExternalStore } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { useNetworkForegroundRefresh } from '@/navigation/useNetworkForegroundRefresh';
import { useToast } from '@/ui/ToastProvider';

import type { CoachSearchItem } from '../coachTypes';
import { SavedList } from './savedList';

const UNDO_MS = 5_000;

/** The saved coaches as their screen shows them; read again whenever the screen gains focus. */
export function useSavedCoaches() {
  const { locale, t } = useI18n();
  const { show } = useToast();
  const [list] = useState(() => new SavedList());

  const reload = useCallback(() => list.reload(locale), [list, locale]);
  useFocusEffect(useCallback(() => void reload(), [reload]));
  useNetworkForegroundRefresh('saved:coaches', reload);

  const loadMore = useCallback(async () => {
    const arrived = await list.loadMore(locale);
    if (!arrived) show(t('state.errorBody'), 'error');
    return arrived;
  }, [list, locale, show, t]);

  const unsave = useCallback(
    async (coach: CoachSearchItem) => {
      if (list.state.read().leaving.has(coach.coachId)) return;
      if (await list.remove(coach, locale)) show(t('search.unsavedToast'), 'success');
      else show(t('search.saveErrorToast'), 'error');
    },
    [list, locale, show, t],
  );

  const undo = useCallback(async () => {
    if (!(await list.undo(locale))) show(t('search.saveErrorToast'), 'error');
  }, [list, locale, show, t]);

  const state = useSyncExternalStore(list.state.subscribe, list.state.read);
  const { listed, leaving, returning, run, loadingMore, failed, undoable, recentlyViewed } = state;
  useEffect(() => {
    if (!undoable) return undefined;
    const timer = setTimeout(() => list.state.change({ undoable: undefined }), UNDO_MS);
    return () => clearTimeout(timer);
  }, [list, undoable]);

  const coaches = useMemo(
    () => listed.filter(({ coachId }) => !leaving.has(coachId)),
    [listed, leaving],
  );
  return {
    coaches,
    /** Coaches whose heart waits for the server. */
    savingIds: returning,
    loading: run === 'loading',
    refreshing: run === 'refreshing',
    loadingMore,
    failed,
    undoable,
    recentlyViewed,
    reload,
    loadMore,
    unsave,
    undo,
  };
}
