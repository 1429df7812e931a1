import { BookingWizardFeatureScreen } from '@/booking/wizard/BookingWizardFeatureScreen';
import { redirectTo } from '@/navigation/redirectTo';
import type { ScreenProps } from '@/navigation/routes';
import { AuthGate } from '@/session/AuthGate';

/** After signing in, a guest always continues in the search tab's booking wizard. */
export function BookingWizardScreen({
  route,
}: ScreenProps<'SearchTab' | 'SavedTab', 'BookingWizard'>) {
  const { params } = route;
  return (
    <AuthGate redirect={redirectTo({ tab: 'SearchTab', screen: 'BookingWizard', params })}>
      <BookingWizardFeatureScreen key={params?.coachId} route={route} />
    </AuthGate>
  );
}
