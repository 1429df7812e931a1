import { openTabPage } from '@/navigation/rootNavigation';

import { CoachScheduleScreen } from '../lazyScreens';
import { openOrder } from './coachActions';

const openAvailability = () =>
  openTabPage({ tab: 'CoachWorkspaceTab', screen: 'CoachAvailability' });

export function CoachScheduleTabScreen() {
  return <CoachScheduleScreen openAvailability={openAvailability} openOrder={openOrder} />;
}
