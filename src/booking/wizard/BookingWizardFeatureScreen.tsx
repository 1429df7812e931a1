import { useI18n } from '@/i18n/I18nProvider';
import type { ScreenProps } from '@/navigation/routes';
import { createStyles } from '@/ui/createStyles';
import { AppScreen } from '@/ui/layout/AppScreen';
import { LoadFailure } from '@/ui/states/LoadFailure';
import { Skeleton } from '@/ui/states/Skeleton';
import { useTheme } from '@/ui/theme';

import { errorCopy } from './errorCopy';
import { WizardSteps } from './frame/WizardSteps';
import { PaymentPendingView } from './payment/PaymentPendingView';
import { useBookingWizard, useWizardFields } from './useBookingWizard';

const PLACEHOLDER_HEIGHTS = [112, 64, 220, 88];

/** Books lessons with one coach, then starts the payment. */
export function BookingWizardFeatureScreen({
  route,
}: Pick<ScreenProps<'SearchTab' | 'SavedTab', 'BookingWizard'>, 'route'>) {
  const { t } = useI18n();
  const { radius } = useTheme();
  const styles = useStyles();
  const { wizard, error, retry } = useBookingWizard(route.params ?? {});
  const { init, result } = useWizardFields(wizard, 'init', 'result');

  if (result) return <PaymentPendingView result={result} wizard={wizard} />;
  if (init) return <WizardSteps init={init} wizard={wizard} />;
  if (error) {
    const isRefused = error === 'BOOKING_BLOCKED';
    return (
      <LoadFailure
        description={errorCopy(error, t)}
        onRetry={isRefused ? undefined : retry}
        title={t(isRefused ? 'booking.notPossible' : 'booking.errorTitle')}
      />
    );
  }
  return (
    <AppScreen style={styles.placeholders}>
      {PLACEHOLDER_HEIGHTS.map((height) => (
        <Skeleton key={height} height={height} radius={radius.lg} />
      ))}
    </AppScreen>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  placeholders: { gap: spacing.space4 },
}));
