import { useI18n } from '@/i18n/I18nProvider';
import { Notice } from '@/ui/states/Notice';

import { openOrder } from '../../bookingMoves';

/** Replaces the errors that this order causes, such as a time that it has reserved. */
export function EarlierOrderNotice({ orderId }: { orderId: string }) {
  const { t } = useI18n();
  const label = t('navigation.paymentReturn.viewOrder');
  return (
    <Notice
      action={{ label, onPress: () => openOrder(orderId) }}
      respondsToUser
      text={t('booking.earlierOrder')}
      tone="warning"
    />
  );
}
