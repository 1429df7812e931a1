import { useI18n } from '@/i18n/I18nProvider';

import { coachRejectOrder } from '../ordersApi';
import { CoachReasonSheet } from './CoachReasonSheet';
import type { OrderSheetProps } from './OrderSheet';

export function DeclineOrderSheet({ orderId, ...sheet }: OrderSheetProps & { orderId: string }) {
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
      title={t('orders.coach.rejectTitle')}
    />
  );
}
