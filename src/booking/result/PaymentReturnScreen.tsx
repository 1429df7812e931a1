import { useState } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { redirectTo } from '@/navigation/redirectTo';
import type { PaymentReturnRouteParams, ScreenProps } from '@/navigation/routes';
import { NotificationOptInCard } from '@/notifications/NotificationOptInCard';
import { AuthGate } from '@/session/AuthGate';
import { Card } from '@/ui/content/Card';
import { Notice } from '@/ui/states/Notice';

import { IconTextRow } from '../IconTextRow';
import { JourneyCard } from './JourneyCard';
import { guidanceOf, heroTextsOf, isUnpaid, journeyOf } from './phaseTexts';
import { ResultHero } from './ResultHero';
import { ResultPage } from './ResultPage';
import { ReturnActions } from './ReturnActions';
import { ReturnSummary } from './ReturnSummary';
import { usePaymentReturn } from './usePaymentReturn';

/** Follows a payment until it is final, and offers to pay again if it failed. */
export function PaymentReturnScreen({ route }: ScreenProps<'BookingsTab', 'PaymentReturn'>) {
  const { params } = route;
  // Every link or payment that leads here passes a new `params` object, even with equal values.
  // Each one starts over, because the previous result belongs to another attempt.
  const [arrival, setArrival] = useState({ params, count: 0 });
  if (arrival.params !== params) setArrival({ params, count: arrival.count + 1 });
  return (
    <AuthGate redirect={redirectTo({ tab: 'BookingsTab', screen: 'PaymentReturn', params })}>
      <PaymentResult key={arrival.count} params={arrival.params} />
    </AuthGate>
  );
}

function PaymentResult({ params }: { params: PaymentReturnRouteParams | undefined }) {
  const { t } = useI18n();
  const payment = usePaymentReturn(params);
  const { phase, isTopup } = payment;
  const hero = heroTextsOf(phase, isTopup);
  return (
    <ResultPage actions={<ReturnActions payment={payment} />}>
      <ResultHero
        badge={t(`navigation.paymentReturn.statusValue.${phase}`)}
        body={t(`navigation.paymentReturn.${hero}Body`)}
        phase={phase}
        title={t(`navigation.paymentReturn.${hero}Title`)}
      >
        {payment.failure ? (
          <Notice respondsToUser text={payment.failure} tone="warning" />
        ) : payment.mayBeOutdated ? (
          <Notice text={t('navigation.paymentReturn.statusRefreshFailed')} tone="warning" />
        ) : null}
      </ResultHero>
      {isUnpaid(phase) ? (
        <Card>
          <IconTextRow
            body={t('navigation.paymentReturn.retrySafe')}
            icon="shield-checkmark-outline"
            title={t('navigation.paymentReturn.safeRetryTitle')}
            tone="success"
          />
        </Card>
      ) : null}
      {payment.isReported ? (
        <JourneyCard
          steps={journeyOf(phase, isTopup).map((step) => t(`navigation.paymentReturn.${step}`))}
        />
      ) : null}
      <ReturnSummary status={payment.status} />
      {payment.isReported ? (
        <Card>
          <IconTextRow
            body={t(`navigation.paymentReturn.${guidanceOf(phase, isTopup)}`)}
            icon={phase === 'paid' ? 'chatbubble-ellipses-outline' : 'notifications-outline'}
            title={t('navigation.paymentReturn.nextStepTitle')}
          />
        </Card>
      ) : null}
      {phase === 'paid' ? (
        <NotificationOptInCard audience="student" dismissKey="student-after-payment" />
      ) : null}
    </ResultPage>
  );
}
