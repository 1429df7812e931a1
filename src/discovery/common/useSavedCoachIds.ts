import { useCallback, useMemo } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { navigateToAuth } from '@/navigation/rootNavigation';
import type { AuthRedirect } from '@/navigation/routes';
import { usePageLoad } from '@/navigation/usePageLoad';
import { useObservableState } from '@/runtime/ObservableState';
import { useAuth } from '@/session/AuthProvider';
import { useToast } from '@/ui/overlays/ToastProvider';

import { SavedCoachIds } from './SavedCoachIds';

/** Loads which coaches the user has saved, and keeps the list up to date. */
export function useSavedCoachIds() {
  const { locale, t } = useI18n();
  const { show } = useToast();
  const userId = useAuth().session?.user.id;
  const savedCoaches = useMemo(() => new SavedCoachIds(userId), [userId]);
  usePageLoad('search:hearts', savedCoaches.load, 'savedCoaches');

  /** Saves or removes a coach. A guest signs in first and then returns to the given page. */
  const toggleSaved = useCallback(
    async (coachId: string, page: AuthRedirect) => {
      if (!savedCoaches.userId) return navigateToAuth(page);
      if (savedCoaches.state.read().savingIds.has(coachId)) return;
      const isSaved = await savedCoaches.toggle(coachId, locale);
      if (isSaved === undefined) show(t('search.saveErrorToast'), 'error');
      else show(t(isSaved ? 'search.savedToast' : 'search.unsavedToast'), 'success');
    },
    [savedCoaches, locale, show, t],
  );

  const { savedIds, savingIds } = useObservableState(savedCoaches.state);
  return { savedIds, savingIds, toggleSaved };
}
