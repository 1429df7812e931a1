import { CoachOrdersFeatureScreen } from '@/orders/list/CoachOrdersFeatureScreen';

import { openOrder } from '../stacks/coachActions';

export function CoachOrdersScreen() {
  return <CoachOrdersFeatureScreen onOpenOrder={openOrder} />;
}
