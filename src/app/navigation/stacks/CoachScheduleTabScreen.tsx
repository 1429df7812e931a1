import { openOrder } from '@/booking/bookingMoves';
import { openTabPage } from '@/navigation/rootNavigation';

import { LazyPage } from '../LazyPage';
import { CoachScheduleScreen } from '../lazyScreens';
import { CoachGate } from '../wrappers/CoachGate';

const openAvailability = () =>
  openTabPage({ tab: 'CoachWorkspaceTab', screen: 'CoachAvailability' });

export function CoachScheduleTabScreen() {
  return (
    <LazyPage>
      <CoachGate page={{ tab: 'CoachScheduleTab' }}>
        <CoachScheduleScreen openAvailability={openAvailability} openOrder={openOrder} />
      </CoachGate>
    </LazyPage>
  );
}
