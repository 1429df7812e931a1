import { useI18n } from '@/i18n/I18nProvider';
import { useAuth } from '@/session/AuthProvider';
import { EmptyState } from '@/ui/states/EmptyState';

import { OrderCard } from './card/OrderCard';
import { OrderList } from './OrderList';
import { useOrderList } from './useOrderList';

interface OrdersListProps {
  onOpenOrder: (orderId: string) => void;
  onOpenReview: (orderId: string) => void;
  onFindCoach: () => void;
}

/** A learner's orders. The screen is remounted when another user signs in. */
export function OrdersListFeatureScreen({
  onOpenOrder,
  onOpenReview,
  onFindCoach,
}: OrdersListProps) {
  const { t } = useI18n();
  const { user } = useAuth();
  const list = useOrderList('student', `orders:student:${user?.id ?? 'signed-out'}`);
  const nothing = list.search ? 'searchEmpty' : 'empty';
  return (
    <OrderList
      empty={
        <EmptyState
          icon="calendar-outline"
          actionLabel={t('orders.list.emptyAction')}
          description={t(`orders.list.${nothing}Description`)}
          onAction={() => onFindCoach()}
          title={t(`orders.list.${nothing}Title`)}
        />
      }
      list={list}
      renderOrder={(order) => (
        <OrderCard onPress={onOpenOrder} onReview={onOpenReview} order={order} />
      )}
    />
  );
}
