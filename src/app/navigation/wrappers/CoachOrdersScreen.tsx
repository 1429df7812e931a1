import { redirectTo } from '@/navigation/redirectTo';
import { CoachOrdersFeatureScreen } from '@/orders/list/CoachOrdersFeatureScreen';
import { AuthGate } from '@/session/AuthGate';

import { openOrder } from '../stacks/coachActions';

const REDIRECT = redirectTo({ tab: 'AccountTab', screen: 'CoachOrders' });

export function CoachOrdersScreen() {
  return (
    <AuthGate redirect={REDIRECT}>
      <CoachOrdersFeatureScreen onOpenOrder={openOrder} />
    </AuthGate>
  );
}
