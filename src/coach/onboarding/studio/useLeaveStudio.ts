import { StackActions, useNavigation } from '@react-navigation/native';
import { useEffect, useSyncExternalStore } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { useLeaveGuard } from '@/navigation/useLeaveGuard';

import { isUnsaved } from './CoachProfileEditor';
import type { ProfileStudio } from './ProfileStudio';

/** Asks for confirmation before unsaved edits are lost, and returns to the hub after a save. */
export function useLeaveStudio({ editor: { state }, forgetDraft }: ProfileStudio): void {
  const { t } = useI18n();
  const navigation = useNavigation();
  const unsaved = useSyncExternalStore(state.subscribe, () => isUnsaved(state.read()));
  const leaving = useSyncExternalStore(state.subscribe, () => state.read().leaving);

  const question = {
    title: t('coachLaunch.unsavedTitle'),
    message: t('coachLaunch.unsavedBody'),
    stayLabel: t('coachLaunch.keepEditing'),
    leaveLabel: t('coachLaunch.discardChanges'),
  };
  useLeaveGuard(unsaved && !leaving, question, forgetDraft);

  // This must be an effect, because the leave guard blocks navigation until it re-renders without
  // edits.
  useEffect(() => {
    if (!leaving) return;
    const pages: readonly string[] = navigation.getState()?.routeNames ?? [];
    const hub = pages.includes('CoachDashboard') ? 'CoachDashboard' : 'CoachWorkspaceHome';
    navigation.dispatch(StackActions.popTo(hub));
  }, [leaving, navigation]);
}
