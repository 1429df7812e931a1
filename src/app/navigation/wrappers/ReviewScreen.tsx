import { redirectTo } from '@/navigation/redirectTo';
import type { ScreenProps } from '@/navigation/routes';
import { ReviewFeatureScreen } from '@/orders/review/ReviewFeatureScreen';
import { AuthGate } from '@/session/AuthGate';

export function ReviewScreen({ navigation, route }: ScreenProps<'BookingsTab', 'Review'>) {
  const { params } = route;
  return (
    <AuthGate redirect={redirectTo({ tab: 'BookingsTab', screen: 'Review', params })}>
      <ReviewFeatureScreen key={params.id} onDone={navigation.goBack} orderId={params.id} />
    </AuthGate>
  );
}
