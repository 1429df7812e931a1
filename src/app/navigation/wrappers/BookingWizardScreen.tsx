import { useMemo } from 'react';

import { BookingWizardFeatureScreen } from '@/navigation/notYetBuilt';
import type { AuthRedirect, ScreenProps } from '@/navigation/routes';
import { AuthGate } from '@/session/AuthGate';

/** A guest comes back to the wizard of the search tab, wherever it was opened. */
export function BookingWizardScreen({
  navigation,
  route,
}: ScreenProps<'SearchTab' | 'SavedTab', 'BookingWizard'>) {
  const { params } = route;
  const redirect = useMemo<AuthRedirect>(
    () => ({
      screen: 'Main',
      params: { screen: 'SearchTab', params: { screen: 'BookingWizard', params } },
    }),
    [params],
  );
  return (
    <AuthGate redirect={redirect}>
      <BookingWizardFeatureScreen key={params?.coachId} navigation={navigation} route={route} />
    </AuthGate>
  );
}
