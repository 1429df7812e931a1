import { CoachOrdersFeatureScreen } from '@/navigation/notYetBuilt';
import type { AuthRedirect } from '@/navigation/routes';
import { AuthGate } from '@/session/AuthGate';

import { openOrder } from '../stacks/coachActions';

const REDIRECT: AuthRedirect = {
  screen: 'Main',
  params: { screen: 'AccountTab', params: { screen: 'CoachOrders' } },
};

export function CoachOrdersScreen() {
  return (
    <AuthGate redirect={REDIRECT}>
      <CoachOrdersFeatureScreen onOpenOrder={openOrder} />
    </AuthGate>
  );
}
