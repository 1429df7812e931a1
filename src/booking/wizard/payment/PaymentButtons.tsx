import { useI18n } from '@/i18n/I18nProvider';
import { AppButton } from '@/ui/controls/AppButton';
import { Notice } from '@/ui/states/Notice';

import type { BookingResult } from '../../bookingTypes';
import type { PaymentChannel } from '../../paymentTypes';
import { usePaymentLaunch } from './usePaymentLaunch';

const TEXTS = {
  checkout: { again: 'booking.openCheckoutAgain', failed: 'booking.checkoutOpenFailed' },
  credit_card: { again: 'booking.openCardPaymentAgain', failed: 'booking.cardPaymentOpenFailed' },
  alipay: { again: 'booking.openAlipayPaymentAgain', failed: 'booking.alipayPaymentOpenFailed' },
} as const;

/** Starts the payment when it is first shown, and offers the ways to try again. */
export function PaymentButtons(order: { result: BookingResult; channel: PaymentChannel }) {
  const { t } = useI18n();
  const { way, failed, paying, fallingBack, pay, fallBack } = usePaymentLaunch(
    order.result,
    order.channel,
  );
  if (!way) return null;
  return (
    <>
      {failed ? <Notice text={t(TEXTS[way].failed)} tone="danger" /> : null}
      <AppButton
        disabled={fallingBack}
        label={t(TEXTS[way].again)}
        loading={paying}
        onPress={pay}
      />
      {way === 'alipay' && failed ? (
        <AppButton
          label={t('booking.openAlipayCheckoutFallback')}
          loading={fallingBack}
          onPress={fallBack}
          variant="secondary"
        />
      ) : null}
    </>
  );
}
