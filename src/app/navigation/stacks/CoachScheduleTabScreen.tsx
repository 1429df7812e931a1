import { openTabPage } from '@/navigation/rootNavigation';

import { LazyPage } from '../LazyPage';
import { CoachScheduleScreen } from '../lazyScreens';
import { openOrder } from './coachActions';

const openAvailability = () =>
  openTabPage({ tab: 'CoachWorkspaceTab', screen: 'CoachAvailability' });

export function CoachScheduleTabScreen() {
  return (
    <LazyPage>
      <CoachScheduleScreen openAvailability={openAvailability} openOrder={openOrder} />
    </LazyPage>
  );
}
