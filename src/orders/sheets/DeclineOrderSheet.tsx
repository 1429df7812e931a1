/*
 * Fills the shared reason sheet with the texts, the lesson and the request for declining an order.
 * Visibility and callbacks pass through unchanged, and the typed reason and any error are handled
 * in the shared sheet.
 */
import { useI18n } from '@/i18n/I18nProvider';
import { ValueRow } from '@/ui/content/ValueRow';

import { coachRejectOrder } from '../ordersApi';
import { CoachReasonSheet } from './CoachReasonSheet';
import type { OrderSheetProps } from './OrderSheet';

interface DeclineOrderSheetProps extends OrderSheetProps {
  orderId: string;
  /** Tells the order from others, such as another one of the same student. */
  lesson: Record<'student' | 'schedule' | 'resort', string>;
}

/**
 * No minChars is given, so its default of 0 lets the coach decline without a reason; the request
 * then gets an empty string.
 */
export function DeclineOrderSheet({ orderId, lesson, ...sheet }: DeclineOrderSheetProps) {
  const { t } = useI18n();
  return (
    <CoachReasonSheet
      {...sheet}
      confirmLabel={t('orders.action.coachRejectOrder')}
      danger
      description={t('orders.coach.rejectDesc')}
      reasonLabel={t('orders.coach.rejectReasonLabel')}
      reasonPlaceholder={t('orders.coach.rejectReasonPlaceholder')}
      submit={(reason) => coachRejectOrder(orderId, reason)}
      summary={
        <>
          <ValueRow icon="person-outline" value={lesson.student} />
          <ValueRow icon="time-outline" value={lesson.schedule} />
          <ValueRow icon="location-outline" value={lesson.resort} />
        </>
      }
      title={t('orders.coach.rejectTitle')}
    />
  );
}
