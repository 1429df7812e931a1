import { useCallback } from 'react';

import { formatMoney } from '@/i18n/formatMoney';
import { useI18n } from '@/i18n/I18nProvider';
import { redirectTo } from '@/navigation/redirectTo';
import type { ScreenProps } from '@/navigation/routes';
import { useRecord } from '@/navigation/useRecord';
import { AuthGate } from '@/session/AuthGate';
import { Card } from '@/ui/content/Card';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { ValueRow } from '@/ui/content/ValueRow';

import { IconTextRow } from '../IconTextRow';
import { fetchMobileOrder } from '../paymentApi';
import { useLatePayment } from '../useLatePayment';
import { ContactCoachButton, OpenOrdersButton } from './resultButtons';
import { ResultHero } from './ResultHero';
import { ResultPage } from './ResultPage';

const PAYMENT_TEXTS = {
  paid: {
    phase: 'paid',
    title: 'navigation.orderSuccess.title',
    body: 'navigation.orderSuccess.paidPendingConfirm',
    status: 'navigation.orderSuccess.waitingCoachConfirm',
  },
  not_completed: {
    phase: 'failed',
    title: 'navigation.paymentReturn.failedTitle',
    body: 'navigation.orderSuccess.paymentFailed',
    status: 'navigation.paymentReturn.statusValue.failed',
  },
  unknown: undefined,
} as const;

/** The target of links after a payment. The status comes from the order, never from the link. */
export function OrderSuccessScreen({ route }: ScreenProps<'BookingsTab', 'OrderSuccess'>) {
  const { params } = route;
  return (
    <AuthGate redirect={redirectTo({ tab: 'BookingsTab', screen: 'OrderSuccess', params })}>
      <OrderSuccess key={params.orderId} orderId={params.orderId} />
    </AuthGate>
  );
}

function OrderSuccess({ orderId }: { orderId: string }) {
  const { t, locale } = useI18n();
  const load = useCallback(() => fetchMobileOrder(orderId, locale), [orderId, locale]);
  const page = `order-success:${orderId}`;
  const { data: order, refresh } = useRecord(page, load, { changedWith: 'orders' });
  useLatePayment(order !== undefined && order.payment !== 'paid', refresh);
  const payment = PAYMENT_TEXTS[order?.payment ?? 'unknown'];
  return (
    <ResultPage
      actions={
        <>
          <OpenOrdersButton label={t('navigation.paymentReturn.viewOrder')} orderId={orderId} />
          <ContactCoachButton orderId={orderId} />
        </>
      }
    >
      {payment ? (
        <ResultHero body={t(payment.body)} phase={payment.phase} title={t(payment.title)} />
      ) : null}
      <Card>
        <SectionTitle title={t('navigation.paymentReturn.orderSummary')} variant="h3" />
        <ValueRow label={t('navigation.paymentReturn.orderNo')} value={order?.orderNo || '-'} />
        <ValueRow label={t('navigation.paymentReturn.coach')} value={order?.coachName || '-'} />
        <ValueRow label={t('navigation.paymentReturn.resort')} value={order?.resortName || '-'} />
        <ValueRow
          label={t('navigation.paymentReturn.amount')}
          value={formatMoney(order?.amount, order?.currency, locale)}
        />
        <ValueRow
          label={t('navigation.paymentReturn.status')}
          value={payment ? t(payment.status) : '-'}
        />
      </Card>
      <Card>
        <IconTextRow
          body={t('navigation.orderSuccess.nextStepBody')}
          icon="chatbubble-ellipses-outline"
          title={t('navigation.orderSuccess.nextStepTitle')}
        />
      </Card>
    </ResultPage>
  );
}
