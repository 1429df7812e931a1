import { ReviewFeatureScreen } from '@/navigation/notYetBuilt';
import type { ScreenProps } from '@/navigation/routes';
import { AuthGate } from '@/session/AuthGate';

export function ReviewScreen({ navigation, route }: ScreenProps<'BookingsTab', 'Review'>) {
  const { params } = route;
  return (
    <AuthGate
      redirect={{
        screen: 'Main',
        params: { screen: 'BookingsTab', params: { screen: 'Review', params } },
      }}
    >
      <ReviewFeatureScreen key={params.id} onDone={navigation.goBack} orderId={params.id} />
    </AuthGate>
  );
}
