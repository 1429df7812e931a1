import { memo } from 'react';

import { getOrderDisplayState, type OrderDisplayState } from '@/domain/orderDisplayState';
import { useCurrency } from '@/i18n/CurrencyProvider';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { AppButton } from '@/ui/controls/AppButton';
import { createStyles } from '@/ui/createStyles';

import { hasLessonsAhead } from '../../orderFacts';
import type { OrderListItem } from '../../orderTypes';
import { bookedSlotsOf, isClosedOrder, showsSameOrder } from './cardRules';
import { DetailsCue, OrderCardFrame } from './OrderCardFrame';

interface OrderCardProps {
  order: OrderListItem;
  onPress: (orderId: string) => void;
  onReview: (orderId: string) => void;
}

const WITH_BUTTON: OrderDisplayState['primaryActionCode'][] = [
  'pay_order',
  'pay_topup',
  'student_confirm_completion',
  'view_dispute',
  'review_order',
];

/** One order as its learner sees it. */
export const OrderCard = memo(function OrderCard({ order, onPress, onReview }: OrderCardProps) {
  const { t } = useI18n();
  const { formatCurrency } = useCurrency();
  const styles = useStyles();
  const state = getOrderDisplayState({
    status: order.status,
    viewerRole: 'student',
    activeDisputeStatus: order.active_dispute_status,
    hasReviewed: order.reviewed,
    paymentConfirming: order.payment_confirming,
    lessonsRemain: hasLessonsAhead(bookedSlotsOf(order)),
  });
  const action = state.primaryActionCode;
  const { id, coach } = order;
  return (
    <OrderCardFrame
      onPress={() => onPress(id)}
      order={order}
      person={{ name: coach?.public_name, avatarUrl: coach?.avatar_url, id: order.coach_user_id }}
      state={state}
    >
      <AppText
        color={isClosedOrder(order) ? 'textSecondary' : 'primary'}
        style={styles.amount}
        variant="h3"
      >
        {formatCurrency(order.payable_amount ?? 0, order.currency)}
      </AppText>
      {WITH_BUTTON.includes(action) ? (
        <AppButton
          label={t(`orders.suggested.${action}`)}
          onPress={() => (action === 'review_order' ? onReview(id) : onPress(id))}
          size="sm"
        />
      ) : (
        <DetailsCue />
      )}
    </OrderCardFrame>
  );
}, showsSameOrder);

const useStyles = createStyles(() => ({ amount: { flexGrow: 1 } }));
