import { NO_VALUE } from '@/domain/plainText';
import { useI18n } from '@/i18n/I18nProvider';
import { textForCount } from '@/i18n/textForCount';
import { openCoachAgreement } from '@/navigation/webPages';
import { ValueRow } from '@/ui/content/ValueRow';

import { earningsOf, lessonSlotsOf, resortTextOf } from '../../orderFacts';
import { formatMoney, formatSchedule } from '../../orderFormat';
import {
  coachAgreeDispute,
  coachApproveOrder,
  coachApproveReschedule,
  coachDisagreeDispute,
  coachRejectReschedule,
} from '../../ordersApi';
import type { OrderDetail } from '../../orderTypes';
import { CoachApproveOrderSheet } from '../../sheets/CoachApproveOrderSheet';
import { CoachReasonSheet } from '../../sheets/CoachReasonSheet';
import { DeclineOrderSheet } from '../../sheets/DeclineOrderSheet';
import { DISPUTE_MIN_CHARS } from '../../sheets/DisputeSheet';
import { RescheduleDiff } from '../cards/RescheduleCard';
import { useOrderMoney } from '../useOrderMoney';
import type { SheetHost } from './useSheetHost';

export function CoachSheets({ order, host }: { order: OrderDetail; host: SheetHost }) {
  const { locale, t } = useI18n();
  const money = useOrderMoney(order);
  const { orderId, reschedule } = order;
  const schedule = formatSchedule(lessonSlotsOf(order), locale, order.resort.timezone);
  const resort = resortTextOf(order);
  return (
    <>
      <CoachApproveOrderSheet
        {...host.announced('coachApprove', 'orders.toast.orderAccepted')}
        onOpenAgreement={() => openCoachAgreement(locale)}
        orderSummary={{
          orderNo: order.orderNo || orderId,
          schedule,
          resort,
          riders: textForCount(t, locale, 'booking.riderComposition', {
            adults: order.adultCount,
            children: order.childCount,
          }),
          expectedEarnings: money(earningsOf(order).estimatedNetAmount),
        }}
        submit={(visaAck) => coachApproveOrder(orderId, locale, visaAck)}
      />
      <DeclineOrderSheet
        {...host.announced('coachRejectOrder', 'orders.toast.orderRejected')}
        lesson={{ student: order.contact.name || NO_VALUE, schedule, resort }}
        orderId={orderId}
      />
      <CoachReasonSheet
        {...host.announced('coachApproveReschedule', 'orders.toast.rescheduleApproved')}
        confirmLabel={t('orders.action.coachApproveReschedule')}
        submit={() => coachApproveReschedule(orderId)}
        summary={reschedule && <RescheduleDiff order={order} reschedule={reschedule} />}
        title={t('orders.coach.approveRescheduleTitle')}
      />
      <CoachReasonSheet
        {...host.announced('coachRejectReschedule', 'orders.toast.rescheduleRejected')}
        confirmLabel={t('orders.action.coachRejectReschedule')}
        danger
        reasonLabel={t('orders.coach.rejectReasonLabel')}
        reasonPlaceholder={t('orders.coach.rejectReasonPlaceholder')}
        submit={(reason) => coachRejectReschedule(orderId, reason)}
        title={t('orders.coach.rejectRescheduleTitle')}
      />
      <CoachReasonSheet
        {...host.announced('coachAgree', 'orders.toast.disputeAgreed')}
        confirmLabel={t('orders.action.coachAgreeDispute')}
        danger
        description={t('orders.coach.disputeAgreeDesc')}
        submit={() => coachAgreeDispute(orderId)}
        summary={
          <ValueRow
            label={t('orders.detail.refundAmountLabel')}
            strong
            value={formatMoney(order.payableAmount, order.currency, locale)}
          />
        }
        title={t('orders.coach.disputeAgreeTitle')}
      />
      <CoachReasonSheet
        {...host.announced('coachDisagree', 'orders.toast.disputeDisagreed')}
        confirmLabel={t('orders.action.coachDisagreeDispute')}
        danger
        minChars={DISPUTE_MIN_CHARS}
        reasonLabel={t('orders.coach.disputeDisagreeReasonLabel')}
        reasonPlaceholder={t('orders.coach.disputeDisagreeReasonPlaceholder')}
        submit={(reason) => coachDisagreeDispute(orderId, reason)}
        title={t('orders.coach.disputeDisagreeTitle')}
      />
    </>
  );
}
