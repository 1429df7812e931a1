import { useMemo } from 'react';

import { ReviewFeatureScreen } from '@/navigation/notYetBuilt';
import type { AuthRedirect, ScreenProps } from '@/navigation/routes';
import { AuthGate } from '@/session/AuthGate';

export function ReviewScreen({ navigation, route }: ScreenProps<'BookingsTab', 'Review'>) {
  const { params } = route;
  const redirect = useMemo<AuthRedirect>(
    () => ({
      screen: 'Main',
      params: { screen: 'BookingsTab', params: { screen: 'Review', params } },
    }),
    [params],
  );
  return (
    <AuthGate redirect={redirect}>
      <ReviewFeatureScreen key={params.id} onDone={navigation.goBack} orderId={params.id} />
    </AuthGate>
  );
}
