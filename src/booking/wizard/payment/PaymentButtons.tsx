import { useI18n } from '@/i18n/I18nProvider';
import { AppButton } from '@/ui/controls/AppButton';
import { Notice } from '@/ui/states/Notice';

import { cardFailureText } from '../../cardSheet';
import { type PaymentLaunch, usePaymentLaunch } from './usePaymentLaunch';

const TEXTS = {
  checkout: { again: 'booking.openCheckoutAgain', failed: 'booking.checkoutOpenFailed' },
  credit_card: { again: 'booking.openCardPaymentAgain', failed: 'booking.cardPaymentOpenFailed' },
  alipay: { again: 'booking.openAlipayPaymentAgain', failed: 'booking.alipayPaymentOpenFailed' },
} as const;

/** Starts the payment of a confirmed booking, and offers buttons to try again. */
export function PaymentButtons(launch: PaymentLaunch) {
  const { t } = useI18n();
  const { method, failed, paying, fallingBack, pay, fallBack } = usePaymentLaunch(launch);
  if (!method) return null;
  const failure = t(TEXTS[method].failed);
  const text = method === 'credit_card' ? cardFailureText(t, failure) : failure;
  return (
    <>
      {failed ? <Notice text={text} tone="danger" /> : null}
      <AppButton
        disabled={fallingBack}
        label={t(TEXTS[method].again)}
        loading={paying}
        onPress={pay}
      />
      {method === 'alipay' && failed ? (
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
