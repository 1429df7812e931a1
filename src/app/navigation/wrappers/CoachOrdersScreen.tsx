import { openOrder } from '@/booking/bookingMoves';
import { CoachOrdersFeatureScreen } from '@/orders/list/CoachOrdersFeatureScreen';

export function CoachOrdersScreen() {
  return <CoachOrdersFeatureScreen onOpenOrder={openOrder} />;
}
