import { BookingWizardFeatureScreen } from '@/booking/wizard/BookingWizardFeatureScreen';
import { redirectTo } from '@/navigation/redirectTo';
import type { ScreenProps } from '@/navigation/routes';
import { AuthGate } from '@/session/AuthGate';

/** A guest comes back to the wizard of the search tab, wherever it was opened. */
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
