import { StackActions, useNavigation } from '@react-navigation/native';
import { useEffect, useSyncExternalStore } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { useLeaveGuard } from '@/navigation/useLeaveGuard';

import { isUnsaved, type ProfileEditor } from './profileEditor';

/** Asks before edits are lost, and returns to the hub once they are saved. */
export function useLeaveStudio({ state }: ProfileEditor): void {
  const { t } = useI18n();
  const navigation = useNavigation();
  const unsaved = useSyncExternalStore(state.subscribe, () => isUnsaved(state.read()));
  const leaving = useSyncExternalStore(state.subscribe, () => state.read().leaving);

  useLeaveGuard(unsaved && !leaving, {
    title: t('coachLaunch.unsavedTitle'),
    message: t('coachLaunch.unsavedBody'),
    stayLabel: t('coachLaunch.keepEditing'),
    leaveLabel: t('coachLaunch.discardChanges'),
  });

  // In an effect, because the guard holds on until it has been drawn without edits.
  useEffect(() => {
    if (!leaving) return;
    const pages: readonly string[] = navigation.getState()?.routeNames ?? [];
    const hub = pages.includes('CoachDashboard') ? 'CoachDashboard' : 'CoachWorkspaceHome';
    navigation.dispatch(StackActions.popTo(hub));
  }, [leaving, navigation]);
}
