import { formatMoney } from '@/i18n/formatMoney';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Card } from '@/ui/content/Card';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { ValueRow } from '@/ui/content/ValueRow';

import type { PaymentReturn } from './usePaymentReturn';

/** The order details that are known so far. */
export function ReturnSummary({ status }: Pick<PaymentReturn, 'status'>) {
  const { t, locale } = useI18n();
  if (!status) return null;
  const { amount, currency, coachName, resortName, checkoutAmount, checkoutCurrency } = status;
  return (
    <Card>
      <SectionTitle
        title={t('navigation.paymentReturn.orderSummary')}
        trailing={
          amount !== undefined && currency ? (
            <AppText variant="h2">{formatMoney(amount, currency, locale)}</AppText>
          ) : null
        }
        variant="h3"
      />
      {coachName ? (
        <ValueRow label={t('navigation.paymentReturn.coach')} value={coachName} />
      ) : null}
      {resortName ? (
        <ValueRow label={t('navigation.paymentReturn.resort')} value={resortName} />
      ) : null}
      {checkoutAmount && checkoutCurrency ? (
        <ValueRow
          label={t('navigation.paymentReturn.checkoutAmount')}
          value={formatMoney(checkoutAmount, checkoutCurrency, locale)}
        />
      ) : null}
      {status.orderNo ? (
        <ValueRow label={t('navigation.paymentReturn.orderNo')} value={status.orderNo} />
      ) : null}
    </Card>
  );
}
