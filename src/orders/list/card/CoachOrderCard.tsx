import { memo } from 'react';
import { View } from 'react-native';

import { getOrderDisplayState } from '@/domain/orderDisplayState';
import { useCurrency } from '@/i18n/CurrencyProvider';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { AppButton } from '@/ui/controls/AppButton';
import { createStyles } from '@/ui/createStyles';

import { Caption } from '../../common/Caption';
import type { OrderListItem } from '../../orderTypes';
import { earningsOnCard, showsSameOrder } from './cardRules';
import { DetailsCue, OrderCardFrame } from './OrderCardFrame';

interface CoachOrderCardProps {
  order: OrderListItem;
  onPress: (orderId: string) => void;
  onReject: (order: OrderListItem) => void;
}

/** One order as its coach sees it. It can be declined here; all other actions open the order. */
export const CoachOrderCard = memo(function CoachOrderCard({
  order,
  onPress,
  onReject,
}: CoachOrderCardProps) {
  const { t } = useI18n();
  const { formatCurrency } = useCurrency();
  const styles = useStyles();
  const { id, status, currency, student_profile: student, active_dispute_status: dispute } = order;
  const state = getOrderDisplayState({ status, viewerRole: 'coach', activeDisputeStatus: dispute });
  const { settlementStatus, displayAmount, grossAmount } = earningsOnCard(order);
  const open = () => onPress(id);

  function nextStep() {
    const action = state.primaryActionCode;
    const label = t(`orders.suggested.${action}`);
    switch (action) {
      case 'coach_confirm':
        return (
          <View style={styles.decision}>
            <AppButton
              label={t('orders.action.coachRejectOrder')}
              onPress={() => onReject(order)}
              size="sm"
              style={styles.half}
              variant="danger"
            />
            <AppButton label={label} onPress={open} size="sm" style={styles.half} />
          </View>
        );
      case 'coach_review_reschedule':
        return <AppButton label={label} onPress={open} size="sm" />;
      case 'view_dispute': {
        const actionLabel = dispute === 'submitted' ? t('orders.coachList.respondDispute') : label;
        return <AppButton label={actionLabel} onPress={open} size="sm" />;
      }
      default:
        return <DetailsCue />;
    }
  }

  return (
    <OrderCardFrame
      onPress={open}
      order={order}
      person={{
        name: student?.display_name,
        avatarUrl: student?.avatar_url,
        id: student?.user_id || order.student_user_id,
      }}
      state={state}
    >
      <View style={styles.earnings}>
        <Caption>{t(`orders.earnings.status.${settlementStatus}`)}</Caption>
        <AppText
          color={settlementStatus === 'not_applicable' ? 'textSecondary' : 'primary'}
          variant="h3"
        >
          {formatCurrency(displayAmount, currency)}
        </AppText>
        <Caption>
          {`${t('orders.earnings.grossShort')} ${formatCurrency(grossAmount, currency)}`}
        </Caption>
      </View>
      {nextStep()}
    </OrderCardFrame>
  );
}, showsSameOrder);

const useStyles = createStyles(({ spacing }) => ({
  earnings: { flexGrow: 1 },
  decision: { width: '100%', flexDirection: 'row', gap: spacing.space2 },
  half: { flex: 1, paddingHorizontal: spacing.space1 },
}));
