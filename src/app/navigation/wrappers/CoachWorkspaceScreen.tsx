import { CoachLaunchHubScreen } from '@/coach/onboarding/hub/CoachLaunchHubScreen';
import type { HubActions } from '@/coach/onboarding/hub/hubActions';

import { createReloadableLazy } from '../reloadableLazy';

// Loaded separately, because new coaches never need it.
const CoachOperationsScreen = createReloadableLazy(
  async () =>
    (await import('@/coach/business/dashboard/CoachOperationsScreen')).CoachOperationsScreen,
);

export function CoachWorkspaceScreen(actions: HubActions) {
  return <CoachLaunchHubScreen {...actions} Dashboard={CoachOperationsScreen} />;
}
