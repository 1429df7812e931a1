import { useI18n } from '@/i18n/I18nProvider';
import { Notice } from '@/ui/states/Notice';

import { openOrder } from '../../bookingMoves';

interface EarlierOrderNoticeProps {
  orderId: string;
  /** Whether the order is in the way of what the learner has just done. */
  respondsToUser: boolean;
}

/** Leads to an order that has reserved times of this coach. */
export function EarlierOrderNotice({ orderId, respondsToUser }: EarlierOrderNoticeProps) {
  const { t } = useI18n();
  const label = t('navigation.paymentReturn.viewOrder');
  return (
    <Notice
      action={{ label, onPress: () => openOrder(orderId) }}
      respondsToUser={respondsToUser}
      text={t('booking.earlierOrder')}
      tone="warning"
    />
  );
}
